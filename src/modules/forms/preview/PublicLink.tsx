import { Text } from 'react-native';

import type { FormRecord } from '@/shared/forms';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { ErrorLine } from '@/ui/ErrorLine';
import { useAction } from '@/ui/loading/useAction';
import { Panel } from '@/ui/Panel';
import { QuietButton } from '@/ui/QuietButton';
import { useCopy } from '@/ui/useCopy';

import { formPublicUrl } from '../format';

/** Where people outside find the form. */
export function PublicLink({ form: { status, isFull, publicPath } }: { form: FormRecord }) {
  const styles = useStyles();
  const link = formPublicUrl(publicPath);
  const { copied, copy } = useCopy();
  const copying = useAction(() => copy(link), 'The link was not copied.');
  return (
    <Panel>
      <Text style={styles.state}>
        {status !== 'live'
          ? 'Publish the form before this link accepts a response.'
          : isFull
            ? 'This form has all the responses that it can take.'
            : 'Open for responses on the published copy.'}
      </Text>
      <Text selectable style={styles.link}>
        {link}
      </Text>
      <QuietButton title={copied ? 'Copied' : 'Copy link'} onPress={copying.run} />
      <ErrorLine text={copying.error} />
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  state: { ...typography.name, fontWeight: '700', color: c.text },
  link: { ...typography.text, color: c.link },
}));
