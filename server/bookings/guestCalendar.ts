/*
 * Draws the month calendar of a booking page as plain links, so that what a guest chooses travels
 * in the query string. The calendar picks a month, asks for the free slots around it, sorts them
 * into days of the given zone, and draws both the grid and the times of one day from that same
 * list. A link on a day comes back here with that day; a link on a time carries startAt and
 * staffId, on which guestPages shows the details form instead.
 */
import { type BookingService, monthCells } from '@/shared';
import { isDate } from '@/shared/basics/days';

import { now } from '../core/clock';
import { html } from '../core/page';
import { addDays, dayAt } from '../core/zone';
import type { OpenPage } from './bookingPages';
import { assignmentOf, freeSlots, type Slot } from './slots';

type Chosen = Record<string, string>;

export const link = (what: Chosen) => `?${new URLSearchParams(what)}`;

const CELL = 'display: block; padding: .5rem 0; border-radius: .6rem; text-align: center; text-decoration: none';
const FREE = 'color: light-dark(#141a33, #eef1f8); background: light-dark(#fff1d6, #1a2550); font-weight: 600';
/** The look of what a guest has chosen. */
export const CHOSEN = 'color: #1a1200; background: #f5a623; font-weight: 600';

const DAY = { weekday: 'long', day: 'numeric', month: 'long' } as const;

/** Names a day or a month. The day is one of the calendar, in no zone. */
export const named = (day: string, parts: Intl.DateTimeFormatOptions) =>
  new Date(day).toLocaleDateString('en-GB', { ...parts, timeZone: 'UTC' });

export const clock = (zone: string, { startAt }: Pick<Slot, 'startAt'>) =>
  new Date(startAt).toLocaleTimeString('en-GB', { timeZone: zone, hour: '2-digit', minute: '2-digit' });

/** The month's first day, so many months later. */
const stepMonth = (month: string, months: number) => {
  const date = new Date(month);
  // Date.UTC carries over the ends of a year: 2025-12-01 and 1 month give 2026-01-01, 2025-01-01
  // and -1 give 2024-12-01.
  return new Date(Date.UTC(date.getUTCFullYear(), date.getUTCMonth() + months)).toISOString().slice(0, 10);
};

/** The calendar of a page: a month, its free days, and the times of one of them, as the clocks are at the organisation. */
export function calendar({ org, page }: OpenPage, service: BookingService, asked: Chosen, zone: string) {
  const dayOf = ({ startAt }: Slot) => dayAt(zone, Date.parse(startAt));
  // Asks for one day more on both sides, since freeTimes counts days in the diary's zone, and a
  // slot at the edge can have another date in this one.
  const slotsIn = (from: string, to: string) =>
    freeSlots(org, { service, assignment: assignmentOf(page, service), from: addDays(from, -1), to: addDays(to, 1) });

  const today = dayAt(zone, now().getTime());
  /** Without a month that the guest has asked for, the one of the next free time. */
  const dayInMonth = () => {
    if (asked.month && isDate(asked.month)) return asked.month;
    const [soonest] = slotsIn(today, addDays(today, 180));
    return soonest ? dayOf(soonest) : today;
  };
  // Adding no months still goes back to the first day: 2025-03-17 becomes 2025-03-01.
  const month = stepMonth(dayInMonth(), 0);
  // Drops what the wider search of slotsIn has brought from the neighbouring months.
  const slots = slotsIn(month, stepMonth(month, 1)).filter((slot) => dayOf(slot).startsWith(month.slice(0, 7)));
  const days = new Set(slots.map(dayOf));
  // A day that was not asked for, or has nothing free, gives way to the first free one. In a month
  // without free times it is undefined.
  const day = days.has(asked.day ?? '') ? asked.day : [...days][0];

  // Later keys win, so the links to other months replace the month that is set here.
  const to = (what: Chosen) => link({ service: service.id, month, ...what });
  const cell = (date: string | null) => {
    const number = date && Number(date.slice(8));
    return date && days.has(date)
      ? html`<a href="${to({ day: date })}#times" aria-label="${named(date, DAY)}" aria-current="${date === day && 'date'}"
          style="${CELL}; ${date === day ? CHOSEN : FREE}">${number}</a>`
      : html`<span aria-hidden="true" class="muted" style="${CELL}">${number}</span>`;
  };
  const time = (slot: Slot) => html`<a class="button" style="margin: 0 .5rem .5rem 0"
    href="${to({ startAt: slot.startAt, staffId: slot.staffId })}">${clock(zone, slot)}
    <small style="font-weight: 400">${slot.staffName}</small></a>`;
  return html`<div class="card">
    <p id="month"><a href="${to({ month: stepMonth(month, -1) })}#month" aria-label="Previous month">Previous</a> ·
      <b>${named(month, { month: 'long', year: 'numeric' })}</b> ·
      <a href="${to({ month: stepMonth(month, 1) })}#month" aria-label="Next month">Next</a></p>
    <div style="display: grid; grid-template-columns: repeat(7, 1fr); gap: .25rem">
      ${[...'MTWTFSS'].map((letter) => html`<b aria-hidden="true" class="muted" style="text-align: center">${letter}</b>`)}
      ${monthCells(new Date(`${month}T00:00`)).map(cell)}
    </div>
    <p id="times"><b>${day ? named(day, DAY) : 'No free times this month'}</b> · ${zone}</p>
    ${slots.filter((slot) => dayOf(slot) === day).map(time)}
  </div>`;
}
