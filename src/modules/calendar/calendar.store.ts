import { apiClient } from '@/api/client';
import { getApiErrorMessage } from '@/api/errors';
import { havingSeen } from '@/api/goesOnFrom';
import { onForeground } from '@/platform/onForeground';
import { createPersonalStore, onPersonChange } from '@/session/person';
import { byId, replaced } from '@/shared/basics/lists';
import type { CalendarEvent } from '@/shared/calendar';
import type { CreateEvent, Rsvp, UpdateEvent } from '@/shared/requests';
import { askNewest } from '@/ui/loading/askNewest';
import { attemptWith } from '@/ui/loading/attemptWith';
import { latestOnly } from '@/ui/loading/latestOnly';

import { sameDay } from './dates';
import { type CalendarViewMode, calendarViewFromPath, type IsoRange, rangeForView, rangesFor, stepView } from './views';

type CalendarStore = {
  mode: CalendarViewMode;
  /** The date around which the view and all that it loads are built. */
  anchor: Date;
  /** Whether the person only leafs through time, with no day of their own in mind. */
  isLeafing: boolean;
  events: CalendarEvent[];
  /** The stretches of time whose events are loaded. Outside of them, nobody knows whether there are any. */
  known: IsoRange[];
  /** The present, as the screens see it. It moves on with the events. */
  now: Date;
  loading: boolean;
  refreshing: boolean;
  error: string | null;
  setMode: (mode: CalendarViewMode) => void;
  setModeFromPath: (path: string) => void;
  setAnchor: (anchor: Date) => void;
  /**
   * Brings a saved event into view. The schedule stays where it is if it lists the event: all before it would leave the
   * list.
   */
  showSaved: (start: Date) => void;
  /** Moves on, or back, by what the view shows. */
  step: (steps: number) => void;
  load: (options?: { silent?: boolean; again?: boolean }) => Promise<void>;
  /** Loads without a word. An error of before goes when there is an answer, so that the days below it don't jump. */
  loadAgain: () => Promise<void>;
  refresh: () => Promise<void>;
  create: (input: CreateEvent) => Promise<CalendarEvent>;
  update: (id: string, patch: UpdateEvent) => Promise<CalendarEvent>;
  remove: (event: CalendarEvent) => Promise<void>;
  rsvp: (event: CalendarEvent, body: Rsvp) => Promise<void>;
};

const startLoad = latestOnly();

export const useCalendarStore = createPersonalStore<CalendarStore>((set, get) => {
  const show = (events: CalendarEvent[]) => set({ events, now: new Date() });
  const replace = (event: CalendarEvent) => show(replaced(get().events, event));

  const attempt = attemptWith(
    (error) => set({ error }),
    () => void get().load({ silent: true }),
  );

  return {
    mode: 'day',
    anchor: new Date(),
    isLeafing: false,
    events: [],
    known: [],
    now: new Date(),
    loading: false,
    refreshing: false,
    error: null,

    setMode: (mode) => set({ mode }),
    setModeFromPath: (path) => set({ mode: calendarViewFromPath(path) }),
    setAnchor: (anchor) => set({ anchor, isLeafing: false }),
    showSaved: (start) => {
      const { mode, anchor, setAnchor } = get();
      const { from, to } = rangeForView('schedule', anchor);
      const time = start.toISOString();
      if (mode !== 'schedule' || time < from || time > to) setAnchor(start);
    },
    step: (steps) => set(({ mode, anchor }) => ({ anchor: stepView(mode, anchor, steps), isLeafing: true })),

    load: async ({ silent = false, again = false } = {}) => {
      const { mode, anchor } = get();
      const isNewest = startLoad();
      if (!silent) set({ loading: true, error: null });
      try {
        const known = rangesFor(mode, anchor, new Date());
        const ask = () =>
          Promise.all(known.map((range) => apiClient.listCalendarEvents({ ...range, includeSubscribed: true })));
        const answers = await askNewest(() => get().events, ask, isNewest);
        const events = byId(answers.flatMap((answer) => answer.events));
        if (isNewest()) {
          set(again ? { known, error: null } : { known });
          show([...events.values()].filter(({ status }) => status !== 'cancelled'));
        }
      } catch (failure) {
        if (isNewest()) set({ error: getApiErrorMessage(failure, 'Could not load calendar.') });
      }
      if (isNewest()) set({ loading: false, refreshing: false });
    },

    loadAgain: () => get().load({ silent: true, again: true }),

    refresh: () => {
      set({ refreshing: true });
      return get().loadAgain();
    },

    create: async (input) => {
      const event = await attempt(apiClient.createCalendarEvent(input), 'Could not create event.');
      void get().load({ silent: true });
      return event;
    },

    update: async (id, patch) => {
      const event = await attempt(apiClient.updateCalendarEvent(id, patch), 'Could not update event.');
      replace(event);
      return event;
    },

    remove: async (gone) => {
      await attempt(apiClient.deleteCalendarEvent(gone.id, gone), 'Could not delete event.');
      show(get().events.filter(({ id }) => id !== gone.id));
    },

    rsvp: async (event, body) => {
      const { startAt, endAt } = event;
      const answer = havingSeen({ startAt, endAt }, body);
      replace(await attempt(apiClient.rsvpCalendarEvent(event.id, answer), 'Could not update RSVP.'));
    },
  };
});

/** Whether all events of a view are loaded, so that it may say that there are none. */
export function useIsKnown(mode: CalendarViewMode, anchor: Date) {
  const { from, to } = rangeForView(mode, anchor);
  return useCalendarStore((s) => s.known.some((range) => range.from <= from && to <= range.to));
}

/** The next person begins at today. */
onPersonChange(() => useCalendarStore.getState().setAnchor(new Date()));

/** Moves on to the next day with whoever looks at today. */
function followToday() {
  const { anchor, now, setAnchor } = useCalendarStore.getState();
  const present = new Date();
  if (sameDay(anchor, now) && !sameDay(now, present)) setAnchor(present);
}

/**
 * Loads what the view shows: now, when it shows another time, and when the person comes back. Gives the function that
 * ends it.
 */
export function keepLoaded() {
  followToday();
  void useCalendarStore.getState().load();
  const comeBack = () => {
    followToday();
    void useCalendarStore.getState().loadAgain();
  };
  // The calendar may lie open on a desk when the next day begins.
  const midnight = setInterval(() => sameDay(useCalendarStore.getState().now, new Date()) || comeBack(), 30_000);
  const stops = [
    useCalendarStore.subscribe((store, before) => {
      if (store.mode !== before.mode || store.anchor !== before.anchor) void store.load();
    }),
    onForeground(comeBack),
    () => clearInterval(midnight),
  ];
  return () => {
    for (const stop of stops) stop();
  };
}
