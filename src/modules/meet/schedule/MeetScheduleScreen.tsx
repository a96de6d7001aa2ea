/*
 * Shows the form for planning a meeting and sends it off. The typed values live in the form state
 * from useForm as plain text; only on submit does readPlan turn them into a request, with any
 * invited names looked up in the directory. The store's schedule action then gets the request, and
 * the screen is left after that has succeeded. While a submit runs, the buttons of the dialog are
 * disabled.
 */
import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { KeyboardAvoidingView, View } from 'react-native';

import { apiClient } from '@/api/client';
import { requestFrom } from '@/api/goesOnFrom';
import { useFontScale } from '@/platform/useFontScale';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { ErrorLine } from '@/ui/ErrorLine';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { Heading } from '@/ui/Heading';
import { IconButton } from '@/ui/IconButton';
import { useAction } from '@/ui/loading/useAction';
import { ScrollArea } from '@/ui/page/ScrollArea';
import { useTopOnFocus } from '@/ui/page/useTopOnFocus';
import { QuietButton } from '@/ui/QuietButton';
import { useSystemBack } from '@/ui/ways/useSystemBack';

import { TextField } from '../kit';
import { useMeetStore } from '../meet.store';
import type { MeetScreenProps } from '../routes';
import { NobodyNote } from './NobodyNote';
import { findByName, newPlan, readPlan } from './plan';

/** What a field needs beside its text. */
const FRAME = 26;

export function MeetScheduleScreen({ route, navigation }: MeetScreenProps<'MeetSchedule'>) {
  const styles = useStyles();
  const fontScale = useFontScale();
  const view = useTopOnFocus();
  const schedule = useMeetStore((s) => s.schedule);
  // Passing the function itself makes React call it on the first render only, so the form keeps
  // being given the same starting plan.
  const [empty] = useState(newPlan);
  const form = useForm(empty, 'new');
  const { values: plan, change } = form;

  const leave = useUnsaved(form);
  useSystemBack(true, navigation.goBack);
  // The steps run in order and a throw ends them: a plan that cannot be read or a failed request
  // never reaches leave(), so the form stays open with what was typed, and the error line has its
  // place above the buttons.
  const submit = useAction(
    () =>
      form.save(async () => {
        // The names are split off because the request carries user ids instead.
        const { names, ...request } = readPlan(plan);
        // The directory is fetched only if somebody was named; otherwise inviteUserIds stays
        // undefined.
        const inviteUserIds = names.length > 0 ? findByName(names, await apiClient.listDirectoryMembers()) : undefined;
        await schedule(requestFrom(plan, () => ({ ...request, inviteUserIds })));
        // Set only after scheduling has succeeded, and only for somebody who came from home. It
        // holds the request without the invited ids.
        if (route.params?.from === 'home') useMeetStore.setState({ planned: request });
        leave();
      }),
    'Could not schedule meeting.',
  );

  // The minimum widths grow with the font. At scale 1 the date needs 26 + 110 = 136 and the start
  // 26 + 60 = 86; at 1.5 they need 191 and 116. When both no longer fit beside each other, the row
  // wraps and the start moves below the date.
  return (
    <KeyboardAvoidingView behavior="padding" style={styles.backdrop}>
      <ScrollArea ref={view} contentContainerStyle={styles.frame}>
        <View role="dialog" accessibilityLabel="Schedule a meeting" style={styles.panel}>
          <View style={styles.row}>
            <Heading text="Schedule a meeting" style={styles.title} />
            <IconButton icon={X} label="Close" framed disabled={submit.running} onPress={navigation.goBack} />
          </View>
          <TextField
            label="Title"
            placeholder="For example: Price sheet review"
            value={plan.title}
            onChangeText={(title) => change({ title })}
          />
          <View style={styles.row}>
            <View style={{ flex: 3, minWidth: FRAME + 110 * fontScale }}>
              <TextField
                label="Date"
                placeholder="YYYY-MM-DD"
                autoCapitalize="none"
                value={plan.date}
                onChangeText={(date) => change({ date })}
              />
            </View>
            <View style={{ flex: 2, minWidth: FRAME + 60 * fontScale }}>
              <TextField
                label="Starts"
                placeholder="HH:mm"
                autoCapitalize="none"
                value={plan.start}
                onChangeText={(start) => change({ start })}
              />
            </View>
          </View>
          <TextField
            label="Invite people (optional)"
            placeholder="Names or emails"
            autoCapitalize="none"
            value={plan.invitees}
            onChangeText={(invitees) => change({ invitees })}
          />
          <NobodyNote />
          <ErrorLine text={submit.error} />
          <View style={styles.buttons}>
            <QuietButton title="Cancel" disabled={submit.running} onPress={() => leave()} />
            <AccentButton compact title="Schedule" disabled={submit.running} onPress={submit.run} />
          </View>
        </View>
      </ScrollArea>
    </KeyboardAvoidingView>
  );
}

/**
 * flexGrow in the frame centres a short panel on the page and still lets a tall one grow and
 * scroll.
 */
const useStyles = paletteStyles((c) => ({
  backdrop: { flex: 1, backgroundColor: 'rgba(8,12,28,0.55)' },
  frame: { flexGrow: 1, justifyContent: 'center', padding: spacing.lg },
  panel: { gap: spacing.lg, padding: spacing.xl, borderRadius: 20, backgroundColor: c.panel },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.md },
  title: { flex: 1, fontSize: 20, fontWeight: '700', color: c.text },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: spacing.sm },
}));
