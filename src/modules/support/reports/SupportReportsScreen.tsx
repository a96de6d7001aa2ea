/*
 * Loads the support report and shows its figures, with a link to the unassigned queue underneath.
 * Until there is data, only the surrounding page is drawn, which gets the whole loading result and
 * so can handle waiting and errors. A report without tickets still shows its figures, with a line
 * above them to say so.
 */
import { Text } from 'react-native';

import { apiClient } from '@/api/client';
import { useCalPalette } from '@/theme/appearance.store';
import { useLoaded } from '@/ui/loading/useLoaded';
import { PageTitle } from '@/ui/page/PageTitle';
import { TextLink } from '@/ui/TextLink';

import { HelpDeskPage } from '../kit';
import type { SupportScreenProps } from '../routes';
import { Figures } from './Figures';

/**
 * Has the shape of the list's menu parameters: path selects the queue and label becomes the page
 * name. With pop: true, navigation goes back to a SupportList already in the stack instead of
 * adding a second one.
 */
const UNASSIGNED = { path: 'unassigned', label: 'Unassigned' };

export function SupportReportsScreen({ route, navigation }: SupportScreenProps<'SupportReports'>) {
  const { muted } = useCalPalette();
  const loaded = useLoaded(['support', 'report'], apiClient.supportReport, 'Failed to load report');
  const report = loaded.data;
  return (
    <HelpDeskPage page={route.params?.label ?? 'Reports'} loaded={loaded} retry="Retry">
      {report && (
        <>
          <PageTitle title="Reports" lede="How support is doing, across every ticket so far." />
          {report.totalTickets === 0 && <Text style={{ color: muted }}>No tickets yet.</Text>}
          <Figures report={report} />
          <TextLink
            inline
            underlined
            title="Open the unassigned queue"
            onPress={() => navigation.navigate('SupportList', UNASSIGNED, { pop: true })}
          />
        </>
      )}
    </HelpDeskPage>
  );
}
