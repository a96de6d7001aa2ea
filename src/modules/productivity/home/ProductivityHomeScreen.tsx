import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useState } from 'react';

import { useLoaded } from '@/ui/loading/useLoaded';
import { PageTitle } from '@/ui/page/PageTitle';

import type { SuiteFileKind } from '../kinds';
import { useProductivityMenu } from '../menu.store';
import { NewFileModal } from '../NewFileModal';
import { ProdScreen } from '../ProdScreen';
import type { ProductivityRoutes } from '../routes';
import { loadSuite, suiteBlurb } from '../suiteFiles';
import { CreateCard } from './CreateCard';
import { DriveNote, NotesLink, PhotosLink } from './HomeLinks';
import { RecentFiles } from './RecentFiles';

/** Everything that a person writes, counts and presents, and the way to begin something new. */
export default function ProductivityHomeScreen() {
  const navigation = useNavigation<NativeStackNavigationProp<ProductivityRoutes>>();
  const suite = useLoaded(['productivity', 'suite'], loadSuite, 'Could not load files.');
  const hideUnbuilt = useProductivityMenu((s) => s.hideUnbuilt);
  const [newFile, setNewFile] = useState<SuiteFileKind | null>(null);
  const { data: overview } = suite;
  const line = overview && suiteBlurb(overview.counts.total, overview.allEditedToday);
  return (
    // Files that are there stay when the next load fails.
    <ProdScreen page="Home" loaded={{ ...suite, loading: false, error: overview ? null : suite.error }}>
      <PageTitle
        kicker="Productivity"
        title="Everything you write, count and present"
        lede={line ?? 'Documents, spreadsheets and presentations.'}
      />
      <CreateCard kind="doc" body="Pages, headings, comments" onPress={() => setNewFile('doc')} />
      <CreateCard kind="sheet" body="Tabs, cells, formulas" onPress={() => setNewFile('sheet')} />
      <CreateCard kind="slide" body="Slides, notes, present" onPress={() => setNewFile('slide')} />
      <RecentFiles overview={overview} loading={suite.loading} />
      <DriveNote />
      <NotesLink />
      {!hideUnbuilt && (
        <PhotosLink onPress={() => navigation.navigate('PhotosNotes', { path: 'photos', label: 'Photos' })} />
      )}
      {newFile && <NewFileModal kind={newFile} onClose={() => setNewFile(null)} />}
    </ProdScreen>
  );
}
