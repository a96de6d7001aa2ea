import { Component, type ReactNode } from 'react';

import { queryClient } from '@/ui/loading/queryClient';
import { Page } from '@/ui/page/Page';

type Props = { title: string; children: ReactNode };

/** A boundary for errors while drawing: they take down one module, and the others go on with all that is typed there. */
export class Contained extends Component<Props, { isBroken: boolean }> {
  state = { isBroken: false };

  static getDerivedStateFromError = () => ({ isBroken: true });

  render() {
    const { title, children } = this.props;
    if (!this.state.isBroken) return children;
    const begin = () => {
      queryClient.removeQueries({ type: 'inactive' }); // The fault may lie in a cached answer of the server.
      this.setState({ isBroken: false });
    };
    const error = `${title} came upon something that it cannot show.`;
    return <Page title={title} lead="menu" retry="Begin again" loaded={{ loading: false, error, reload: begin }} />;
  }
}
