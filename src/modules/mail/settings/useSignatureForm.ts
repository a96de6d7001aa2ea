import { useState } from 'react';

import { apiClient } from '@/api/client';
import { goingOnFrom, seenBefore } from '@/api/goesOnFrom';
import { mayPickMedia, pickMedia } from '@/platform/files/pickMedia';
import { useAuthStore } from '@/session/auth.store';
import type { MailClientSettings, MailSignatureSettings } from '@/shared/mail';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { useAction } from '@/ui/loading/useAction';
import { useSaid } from '@/ui/loading/useSaid';

import { buildDefaultSignatureHtml, htmlToPlainSignature, signatureFromText } from '../signature';

/** A signature as text. Fields that the person has not touched follow the stored one. */
export function useSignatureForm(
  stored: MailSignatureSettings,
  settings: MailClientSettings,
  onChange: (changes: MailSignatureSettings) => void,
) {
  const user = useAuthStore((s) => s.user);
  const { html = '', website: storedWebsite, enabled = true, logoUrl } = stored;
  const shown = { html, text: htmlToPlainSignature(html), website: storedWebsite ?? '', enabled, hasNewLogo: false };
  const form = useForm<Omit<typeof shown, 'html'> & { html: string | null }>(shown, 'signature');
  const { text, website } = form.values;
  /** Details that have gone into the text. They stay in their fields, and need no saving of their own. */
  const [used, setUsed] = useState({ jobTitle: '', company: '', phone: '' });
  const details = useForm(used, 'signature details');
  const [said, say] = useSaid<string | null>(2000);

  /** Changes the form. A signature that nobody has touched keeps its formatting; any other is written anew from its text. */
  const type = (changes: Partial<typeof shown>) => {
    form.change((values) => {
      const next = { ...values, ...changes };
      const isTouched = next.text !== shown.text || next.website !== shown.website || next.hasNewLogo;
      return { ...changes, html: isTouched ? null : html };
    });
    say(null);
  };
  const buildTemplate = () =>
    buildDefaultSignatureHtml({
      ...details.values,
      fullName: user?.fullName || settings.displayName,
      email: user?.email || settings.primaryEmail,
      website,
      logoUrl,
    });

  const buildHtml = () =>
    text.trim() ? signatureFromText({ text, website, logoUrl }, storedWebsite ?? '') : buildTemplate();
  const save = useAction(async () => {
    await form.save(async (typed) => {
      const { html: kept, enabled } = typed;
      const request = goingOnFrom(seenBefore(typed) ?? {}, { html: kept || buildHtml(), enabled, website });
      onChange(await apiClient.updateMailSignature(request));
    });
    setUsed(details.values);
    say('Saved');
  }, 'Could not save signature.');
  useUnsaved({ ...form, isChanged: form.isChanged || details.isChanged });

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
    template: details.values,
    fillTemplate: details.change,
    applyTemplate: () => {
      type({ text: htmlToPlainSignature(buildTemplate()) });
      setUsed(details.values);
    },
    pickLogo,
    removeLogo,
    save,
    said,
  };
}
