/*
 * Lays out the page of saved macros: a count, one row for each macro and the form for a new one.
 * Everything hangs on the one useMacros result, whose reload is handed both to the rows and to the
 * form. A delete or a save therefore refreshes the same list that this screen draws.
 */
import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { useRowLeft } from '@/ui/lists/useRowLeft';
import { Panel } from '@/ui/Panel';
import { PageTitle } from '@/ui/page/PageTitle';

import { HelpDeskPage } from '../kit';
import type { SupportScreenProps } from '../routes';
import { useMacros } from '../useMacros';
import { MacroRow } from './MacroRow';
import { NewMacro } from './NewMacro';

export function SupportMacrosScreen({ route }: SupportScreenProps<'SupportMacros'>) {
  const styles = useStyles();
  const loaded = useMacros();
  // The list is undefined until there is data, which differs from an empty one: undefined shows
  // neither a count nor "No macros yet.", while an empty list shows both "0 saved" and that line.
  const { data: macros, reload } = loaded;
  // Watches the number of rows, and its one result turns Delete off in all of them together.
  const hasMoved = useRowLeft(macros?.length);
  return (
    <HelpDeskPage page={route.params?.label ?? 'Macros'} loaded={loaded}>
      <PageTitle title="Macros" lede="Save the replies you send often. Saving one does not email anyone." />
      <Panel>
        <View style={styles.head}>
          <Heading text="Saved" />
          {macros && <Text style={styles.count}>{macros.length} saved</Text>}
        </View>
        {macros?.map((macro) => (
          <MacroRow key={macro.id} macro={macro} disabled={hasMoved} onDeleted={reload} />
        ))}
        {macros?.length === 0 && <Text style={styles.count}>No macros yet.</Text>}
        <NewMacro onSaved={reload} />
      </Panel>
    </HelpDeskPage>
  );
}

const useStyles = paletteStyles((c) => ({
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacing.md },
  count: { ...typography.detail, color: c.muted },
}));
