import { useState } from 'react';

import type { MailClientSettings } from '@/shared/mail';
import { AccentButton } from '@/ui/AccentButton';

import { FactRow, SettingsSection } from './SettingsSection';

/** How other mail apps reach the mailbox. */
export function ConnectionSections({ imap, smtp }: MailClientSettings) {
  const [shown, setShown] = useState(false);
  return (
    <>
      <SettingsSection
        title="Read mail on your phone or laptop"
        help="Use IMAP to read and SMTP to send from Apple Mail, Outlook, Thunderbird or any other mail app."
      >
        <AccentButton
          variant="ghost"
          title={shown ? 'Hide connection details' : 'Show connection details'}
          testID="mail-connection"
          onPress={() => setShown(!shown)}
        />
      </SettingsSection>
      {shown && <ServerSection title="IMAP" server={imap} />}
      {shown && <ServerSection title="SMTP" server={smtp} />}
    </>
  );
}

function ServerSection({ title, server }: { title: string; server: MailClientSettings['imap'] }) {
  return (
    <SettingsSection title={title}>
      <FactRow label="Host" value={server.host} />
      <FactRow label="Port" value={`${server.port}`} />
      <FactRow label="Security" value={server.security} />
      <FactRow label="Username" value={server.username} />
    </SettingsSection>
  );
}
