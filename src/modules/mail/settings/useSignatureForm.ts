import { useState } from 'react';

import { apiClient } from '@/api/client';
import { goingOnFrom } from '@/api/goesOnFrom';
import { mayPickMedia, pickMedia } from '@/platform/pickMedia';
import { useAuthStore } from '@/session/auth.store';
import type { MailClientSettings, MailSignatureSettings } from '@/shared/mail';
import { useAction } from '@/ui/useAction';
import { useSaid } from '@/ui/useSaid';
import { useUnfinished } from '@/ui/useUnfinished';
import { useUnsaved } from '@/ui/useUnsaved';

import { buildDefaultSignatureHtml, htmlToPlainSignature, signatureFromText } from '../signature';

type Typed = { text?: string; website?: string; enabled?: boolean; newLogo?: boolean };

/** A signature as text. What the person has not touched follows the stored one. */
export function useSignatureForm(
  stored: MailSignatureSettings,
  settings: MailClientSettings,
  onChange: (changes: MailSignatureSettings) => void,
) {
  const user = useAuthStore((s) => s.user);
  const [typed, setTyped] = useState<Typed>({});
  const isChanged = Object.keys(typed).length > 0;
  useUnfinished({}, 'signature', isChanged ? typed : null, setTyped);
  const [template, setTemplate] = useState({ jobTitle: '', company: '', phone: '' });
  const [said, say] = useSaid<string | null>(2000);

  const { html = '', website: storedWebsite, logoUrl } = stored;
  const text = typed.text ?? htmlToPlainSignature(html);
  const website = typed.website ?? storedWebsite ?? '';
  const enabled = typed.enabled ?? stored.enabled ?? true;

  const type = (changes: Typed) => {
    setTyped((before) => ({ ...before, ...changes }));
    say(null);
  };
  const buildTemplate = () =>
    buildDefaultSignatureHtml({
      ...template,
      fullName: user?.fullName || settings.displayName,
      email: user?.email || settings.primaryEmail,
      website,
      logoUrl,
    });

  /** A signature that nobody has touched keeps its formatting. */
  const buildHtml = () => {
    const isTouched = typed.text !== undefined || typed.website !== undefined || typed.newLogo;
    if (!isTouched && html) return html;
    return text.trim() ? signatureFromText({ text, website, logoUrl }, storedWebsite ?? '') : buildTemplate();
  };
  const save = useAction(async () => {
    const request = goingOnFrom({ ...stored }, { html: buildHtml(), enabled, website });
    onChange(await apiClient.updateMailSignature(request));
    setTyped((now) => (now === typed ? {} : now)); // Typing goes on while it is being saved.
    say('Saved');
  }, 'Could not save signature.');
  useUnsaved({ isChanged, isSaving: save.running });

  const showLogo = (answer: MailSignatureSettings) => {
    onChange({ logoUrl: answer.logoUrl ?? null });
    type({ newLogo: true });
  };
  const pickLogo = useAction(async () => {
    if (!(await mayPickMedia())) throw new Error('Photo library permission is required to pick a logo.');
    const [photo] = await pickMedia({ square: true });
    if (photo) showLogo(await apiClient.uploadMailSignatureLogo(photo));
  }, 'Logo upload failed.');
  const removeLogo = useAction(
    async () => showLogo(await apiClient.removeMailSignatureLogo()),
    'Could not remove logo.',
  );

  return {
    text,
    website,
    enabled,
    logoUrl,
    isChanged,
    type,
    template,
    fillTemplate: (changes: Partial<typeof template>) => setTemplate({ ...template, ...changes }),
    applyTemplate: () => type({ text: htmlToPlainSignature(buildTemplate()) }),
    pickLogo,
    removeLogo,
    save,
    said,
  };
}
