import { useState } from 'react';

import { apiClient } from '@/api/client';
import { goingOnFrom } from '@/api/goesOnFrom';
import { mayPickMedia, pickMedia } from '@/platform/pickMedia';
import { useAuthStore } from '@/session/auth.store';
import type { MailClientSettings, MailSignatureSettings } from '@/shared/mail';
import { useAction } from '@/ui/useAction';
import { useForm } from '@/ui/useForm';
import { useSaid } from '@/ui/useSaid';
import { useUnsaved } from '@/ui/useUnsaved';

import { buildDefaultSignatureHtml, htmlToPlainSignature, signatureFromText } from '../signature';

/** A signature as text. What the person has not touched follows the stored one. */
export function useSignatureForm(
  stored: MailSignatureSettings,
  settings: MailClientSettings,
  onChange: (changes: MailSignatureSettings) => void,
) {
  const user = useAuthStore((s) => s.user);
  const { html = '', website: storedWebsite, enabled = true, logoUrl } = stored;
  const shown = { text: htmlToPlainSignature(html), website: storedWebsite ?? '', enabled, hasNewLogo: false };
  const form = useForm(shown, 'signature');
  const { text, website } = form.values;
  const [template, setTemplate] = useState({ jobTitle: '', company: '', phone: '' });
  const [said, say] = useSaid<string | null>(2000);

  const type = (changes: Partial<typeof shown>) => {
    form.change(changes);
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
    const { enabled: _, ...touched } = form.changes;
    if (html && Object.keys(touched).length === 0) return html;
    return text.trim() ? signatureFromText({ text, website, logoUrl }, storedWebsite ?? '') : buildTemplate();
  };
  const save = useAction(async () => {
    await form.save(async ({ enabled }) => {
      const request = goingOnFrom({ ...stored }, { html: buildHtml(), enabled, website });
      onChange(await apiClient.updateMailSignature(request));
    });
    say('Saved');
  }, 'Could not save signature.');
  useUnsaved(form);

  const showLogo = (answer: MailSignatureSettings) => {
    onChange({ logoUrl: answer.logoUrl ?? null });
    type({ hasNewLogo: true });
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
    ...form.values,
    logoUrl,
    isChanged: form.isChanged,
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
