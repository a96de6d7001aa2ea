import { typedNumber } from '@/shared/basics/typedNumber';
import type { CampaignSettings } from '@/shared/marketing';
import type { PatchCampaignSettings } from '@/shared/requests';

/** A colour with six digits, else another one. */
export function hexOr(text: string, fallback: string) {
  const color = text.trim();
  return /^#[\da-f]{6}$/i.test(color) ? color : fallback;
}

/** The hours and minutes of a time that may have seconds. */
const hhmm = (value?: string | null) => value?.match(/\d{2}:\d{2}/)?.[0] ?? '';

/** The settings that are typed, as texts. */
export const detailsOf = (settings: CampaignSettings) => ({
  legalName: settings.legal_name ?? '',
  fromName: settings.from_name ?? '',
  postalAddress: settings.postal_address ?? '',
  brandColor: settings.brand_color || '#111111',
  brandLogoUrl: settings.brand_logo_url ?? '',
  hours: String(settings.frequency_cap_hours ?? 0),
  quietStart: hhmm(settings.quiet_start),
  quietEnd: hhmm(settings.quiet_end),
});

export type Details = ReturnType<typeof detailsOf>;

const refuse = (message: string): never => {
  throw new Error(message);
};

const IS_TIME = /^([01]\d|2[0-3]):[0-5]\d$/;

/** The request for the typed settings, or the first reason against it. */
export function requestOf({ hours, quietStart, quietEnd, ...texts }: Details): PatchCampaignSettings {
  const frequencyCapHours = hours.trim() === '' ? 0 : typedNumber(hours);
  if (!Number.isInteger(frequencyCapHours) || frequencyCapHours < 0 || frequencyCapHours > 168)
    refuse('Hours between emails must be a whole number from 0 to 168.');
  const quiet = [quietStart.trim(), quietEnd.trim()];
  if (!quiet[0] !== !quiet[1]) refuse('Set both quiet hours, or clear both.');
  if (quiet.some((time) => time && !IS_TIME.test(time))) refuse('Quiet hours use 24-hour time, like 21:00.');
  const trimmed = Object.fromEntries(Object.entries(texts).map(([name, text]) => [name, text.trim()]));
  return { ...trimmed, frequencyCapHours, quietStart: quiet[0] || null, quietEnd: quiet[1] || null };
}
