/*
 * Loads a form together with the theme presets and lets a person put one of them on the form's
 * draft. SelectedForm runs load and hands its result to Editor. A tap there saves the draft with
 * the new theme, and the saved form goes back through show, so the next pick starts from it.
 */
import { apiClient } from '@/api/client';
import { goingOnFrom } from '@/api/goesOnFrom';
import type { FormRecord, FormTheme, FormThemePreset } from '@/shared/forms';
import { useAction } from '@/ui/loading/useAction';

import { FormsChrome, SectionTitle } from '../kit';
import { type Opened, SelectedForm } from '../SelectedForm';
import { saveForm } from '../saveForm';
import { PresetCard } from './PresetCard';
import { ThemeCard } from './ThemeCard';

async function load(id: string) {
  // Both requests start together, and if either fails load rejects, so the page never opens with a
  // form but no presets.
  const [form, presets] = await Promise.all([apiClient.form(id), apiClient.formThemes()]);
  return { form, presets };
}

export const FormsThemes = () => (
  <SelectedForm path="themes" load={load} waiting="Loading theme…" fallback="Themes could not be loaded.">
    {(opened) => <Editor {...opened} />}
  </SelectedForm>
);

function Editor({ form, presets, show, frame }: Opened<{ form: FormRecord; presets: FormThemePreset[] }>) {
  const apply = useAction(async (picked: FormTheme) => {
    const draft = { ...form.draft, theme: picked };
    // show is reached only after the save succeeds; a refusal leaves the loaded form as it was.
    show({ form: await saveForm(form.id, goingOnFrom({ draft: form.draft }, { draft })) });
  }, 'The theme was not saved.');
  // A picked theme shows at once, while it is being saved.
  const [theme] = apply.runningWith ?? [form.draft.theme];
  // All cards are disabled during a save, because a second pick would start from the same older
  // draft.
  return (
    <FormsChrome {...frame} error={apply.error}>
      <SectionTitle
        title="Themes"
        detail="Colors stored on this form. Publishing copies them onto the public page."
        testID="forms-themes"
      />
      {presets.map((preset) => (
        <PresetCard
          key={preset.id}
          preset={preset}
          selected={preset.id === theme.preset}
          disabled={apply.running}
          onPress={() => apply.run(preset.theme)}
        />
      ))}
      <ThemeCard theme={theme} saving={apply.running} />
    </FormsChrome>
  );
}
