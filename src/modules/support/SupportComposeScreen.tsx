import { StyleSheet } from 'react-native';

import { apiClient } from '@/api/client';
import { requestFrom } from '@/api/goesOnFrom';
import { keysGoTo } from '@/platform/keys/keysGoOn';
import { useAuthStore } from '@/session/auth.store';
import type { TicketPriority } from '@/shared/support';
import { ErrorLine } from '@/ui/ErrorLine';
import { LabeledField } from '@/ui/forms/LabeledField';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { GoldButton } from '@/ui/GoldButton';
import { useAction } from '@/ui/loading/useAction';
import { PageTitle } from '@/ui/page/PageTitle';

import { HelpDeskPage } from './kit';
import { PriorityField } from './PriorityField';
import type { SupportScreenProps } from './routes';

/** Opens a ticket for somebody who has called, written or come by. */
export function SupportComposeScreen({ navigation }: SupportScreenProps<'SupportCompose'>) {
  const email = useAuthStore((s) => s.user?.email ?? '');
  const form = useForm({ subject: '', email, name: '', priority: 'normal' as TicketPriority, description: '' });
  const { values, change } = form;
  const leave = useUnsaved(form);
  const create = useAction(
    () =>
      form.save(async (typed) => {
        const ticket = requestFrom(typed, ({ subject, priority, ...about }) => ({
          subject: subject.trim(),
          description: about.description.trim(),
          requesterEmail: about.email.trim(),
          requesterName: about.name.trim() || null,
          priority,
          channel: 'portal' as const,
          tags: [],
        }));
        const { id, key } = await apiClient.createSupportTicket(ticket);
        leave(() => navigation.replace('SupportDetail', { id, title: key }));
      }),
    'Failed to create ticket',
  );
  const isComplete = values.subject.trim() !== '' && values.email.trim() !== '';
  return (
    <HelpDeskPage page="New ticket" showBack>
      <PageTitle
        title="New ticket"
        lede="Creates a ticket for this organization. The requester is not emailed until you send a reply."
      />
      <LabeledField
        ref={keysGoTo}
        label="Subject"
        placeholder="Brief summary"
        autoCapitalize="sentences"
        value={values.subject}
        onChangeText={(subject) => change({ subject })}
      />
      <LabeledField
        label="Requester email"
        keyboardType="email-address"
        value={values.email}
        onChangeText={(typed) => change({ email: typed })}
      />
      <LabeledField
        label="Requester name"
        placeholder="Optional"
        autoCapitalize="words"
        autoCorrect={false}
        value={values.name}
        onChangeText={(name) => change({ name })}
      />
      <PriorityField value={values.priority} onChange={(priority) => change({ priority })} />
      <LabeledField
        label="Description"
        placeholder="Details"
        autoCapitalize="sentences"
        multiline
        style={styles.tall}
        value={values.description}
        onChangeText={(description) => change({ description })}
      />
      <ErrorLine text={create.error} />
      <GoldButton
        title={create.running ? 'Creating…' : 'Create ticket'}
        disabled={create.running || !isComplete}
        onPress={create.run}
      />
    </HelpDeskPage>
  );
}

const styles = StyleSheet.create({ tall: { minHeight: 120 } });
