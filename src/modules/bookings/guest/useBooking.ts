/*
 * Keeps the state of a guest's booking and loads what it depends on, in a chain: the live pages
 * give a slug, the slug gives the public page with its services, and service and month give the
 * free slots. Each choice falls back to the first one available until the guest makes another.
 * Booking sends the held slot and reloads the free times afterwards.
 */
import { useState } from 'react';

import { apiClient } from '@/api/client';
import { sayAloud } from '@/platform/aloud/sayAloud';
import { useAuthStore } from '@/session/auth.store';
import { dayText, ownZone } from '@/shared/basics/days';
import type { BookingSlot } from '@/shared/bookings';
import { useForm } from '@/ui/forms/useForm';
import { useAction } from '@/ui/loading/useAction';
import { useLoaded } from '@/ui/loading/useLoaded';

import { dayKey, monthName } from '../format';
import { type Guest, NOBODY, requestOf } from './request';

/**
 * The start alone is not enough, since two colleagues can be free at the same time.
 */
const isSame = (one: BookingSlot, other: BookingSlot) => one.startAt === other.startAt && one.staffId === other.staffId;

/** The walk of a guest through one of the live pages: what it offers, its free times, and the booking itself. */
export function useBooking() {
  const orgId = useAuthStore((s) => s.user?.orgId ?? '');
  const { data, error: pagesError, loading } = useLoaded(['bookings', 'live'], () => apiClient.bookingsPages());
  const pages = data?.filter(({ status }) => status === 'live') ?? [];
  const [chosenSlug, setSlug] = useState('');
  const slug = chosenSlug || (pages[0]?.slug ?? '');

  // Until a slug is known there is nothing to ask for, so the loader yields null without a
  // request.
  const page = useLoaded(['bookings', 'public', slug], async () =>
    slug ? await apiClient.bookingsPublicPage(orgId, slug) : null,
  );
  const services = page.data?.services ?? [];
  const [firstServiceId, setFirstServiceId] = useState('');
  // Setting state while rendering is allowed here because the guard ends it after one pass: once
  // an id is stored, the condition is false.
  if (!firstServiceId && services[0]) setFirstServiceId(services[0].id);
  // The stored id may belong to a page left since, in which case the first service of the current
  // page steps in.
  const service = services.find(({ id }) => id === firstServiceId) ?? services[0];

  const [month, setMonth] = useState(() => new Date());
  const [chosenDay, setDay] = useState('');
  const [year, index] = [month.getFullYear(), month.getMonth()];
  // The colleague who serves may be in another time zone, so a day more is asked for at each end.
  const [from, to] = [dayText(new Date(year, index, 0)), dayText(new Date(year, index + 1, 1))] as const;
  // Both bounds are exclusive, so the extra days asked for drop out again. For March, from is the
  // last day of February and to is 1 April, leaving 1 to 31 March. The comparison is textual, so
  // day keys must sort as dates do.
  const isShown = ({ startAt }: BookingSlot) => from < dayKey(startAt) && dayKey(startAt) < to;
  const serviceId = service?.id ?? '';
  const free = useLoaded(['bookings', 'slots', slug, serviceId, from], async () =>
    serviceId ? await apiClient.bookingsSlots(orgId, slug, serviceId, from, to) : [],
  );
  const slots = free.data?.filter(isShown) ?? [];
  const openDays = [...new Set(slots.map(({ startAt }) => dayKey(startAt)))].sort();

  // Outlives a change of month. That is why dropTaken first asks isShown: slots covers the shown
  // month only, and a time held in another month would wrongly seem taken.
  const [slot, setSlot] = useState<BookingSlot | null>(null);
  /** Gives up a chosen time that somebody else has taken meanwhile. */
  const dropTaken = () => slot && isShown(slot) && !slots.some((one) => isSame(one, slot)) && setSlot(null);
  const [confirmation, setConfirmation] = useState('');
  const guest = useForm<Guest>(NOBODY);
  const booking = useAction(async () => {
    if (!service || !slot) return;
    const request = requestOf(service, slot, guest.values, ownZone());
    // Whether it worked or not, the time is taken now: by this guest or by another one.
    const answer = await apiClient.bookingsPublicBook(orgId, slug, request).finally(() => void free.reload());
    // Reached only when the request succeeded; the reload started above is not waited for.
    setConfirmation(answer.confirmation);
  });
  // The slot and the confirmation belong to the page being left, so they go, while what the guest
  // has typed stays.
  const choosePage = (next: string) => {
    setSlug(next);
    setSlot(null);
    setConfirmation('');
    booking.reset();
  };
  return {
    pages,
    isLoading: loading,
    slug,
    choosePage,
    orgName: page.data?.orgName ?? '',
    service,
    month,
    stepMonth: (months: number) => {
      // Date carries months over the year's end: January is index 0, so one step back gives -1,
      // which is December of the year before. Day 1 exists in every month, so no step can skip
      // one.
      const next = new Date(year, index + months, 1);
      setMonth(next);
      sayAloud(monthName(next));
      // With no chosen day, the returned day falls back to the first open day of the new month.
      setDay('');
    },
    openDays,
    day: openDays.includes(chosenDay) ? chosenDay : openDays[0],
    setDay,
    slots,
    slot,
    setSlot,
    dropTaken,
    guest,
    booking,
    confirmation,
    loadError: pagesError ?? page.error ?? free.error,
  };
}

export type Booking = ReturnType<typeof useBooking>;
