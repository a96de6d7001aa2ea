import { useFocusEffect, useRoute } from '@react-navigation/native';
import { useState } from 'react';

import { countLabel } from '@/shared/basics/countLabel';
import { useLoaded } from '@/ui/loading/useLoaded';
import { Panel } from '@/ui/Panel';
import { PageTitle } from '@/ui/page/PageTitle';
import type { MenuRouteParams } from '@/ui/ways/routeParams';

import { ProdScreen } from '../ProdScreen';
import { SuiteFileList } from '../SuiteFileList';
import { SuiteFileRow } from '../SuiteFileRow';
import { loadSuite, restoreSuiteItem, type SuiteItem, withoutTrashed } from '../suiteFiles';
import { useFileOpener } from '../useFileOpener';
import { RestoreControl } from './RestoreControl';

const VIEWS = {
  shared: { title: 'Shared with me', none: 'Nothing shared with you yet.' },
  starred: { title: 'Starred', none: 'Nothing starred yet.' },
  trash: { title: 'Trash', none: 'Trash is empty.' },
};

const viewOf = ({ path }: MenuRouteParams = {}) => (path === 'starred' || path === 'trash' ? path : 'shared');

/** Files of all kinds that others share, that have a star, or that were thrown away. */
export default function ProductivityBrowseScreen() {
  const view = viewOf(useRoute().params);
  const { title, none } = VIEWS[view];
  const openFile = useFileOpener();
  const suite = useLoaded(['productivity', 'suite'], loadSuite, 'Could not load files.');
  const { data: overview } = suite;
  const [armed, setArmed] = useState<string | null>(null);
  useFocusEffect(() => setArmed(null));
  const restore = async (item: SuiteItem) => {
    await restoreSuiteItem(item);
    setArmed((now) => (now === item.id ? null : now));
    // The file is back, whether the next load succeeds or not.
    suite.show((known) => known && withoutTrashed(known, item));
    void suite.reload();
  };
  const control = (item: SuiteItem) => (
    <RestoreControl
      of={item.title}
      armed={armed === item.id}
      onArm={() => setArmed(item.id)}
      onCancel={() => setArmed(null)}
      onRestore={() => restore(item)}
    />
  );
  return (
    <ProdScreen page={title} loaded={{ ...suite, loading: false, error: overview ? null : suite.error }}>
      <PageTitle
        kicker="Productivity"
        title={title}
        lede={overview ? countLabel(overview.counts[view], 'file') : 'Documents, spreadsheets and presentations.'}
      />
      {(overview || suite.loading) && (
        <Panel>
          <SuiteFileList
            items={overview?.[view]}
            total={overview?.counts[view]}
            loading={suite.loading}
            none={none}
            section={title}
            renderItem={(item) =>
              view === 'trash' ? (
                <SuiteFileRow key={item.id} item={item} trailing={control(item)} />
              ) : (
                <SuiteFileRow key={item.id} item={item} onPress={() => openFile(item.kind, item)} />
              )
            }
          />
        </Panel>
      )}
    </ProdScreen>
  );
}
