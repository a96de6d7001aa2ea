import { open, stat } from 'node:fs/promises';

import {
  DurationPosition,
  replaceSegmentSize,
  SegmentSizePosition,
  saveToFileSystem,
  WEBMContainer,
  WebmCallback,
} from 'werift/nonstandard';

import { DAY } from '@/shared/basics/durations';

import { type Picture, watch } from './camera';
import type { Publication } from './publishing';
import { mixVoices, SLICE } from './voices';

/** How many milliseconds late a packet may arrive and still get its right place. */
const PATIENCE = 200;
/** How long somebody stays in the picture at least, in milliseconds. */
const SHOT = 2000;
/** How often a whole picture is asked for, in milliseconds: a player can jump to those only. */
const WHOLE_PICTURE_EVERY = 5000;
const LONGEST = DAY;

const TRACKS = [
  { kind: 'audio' as const, codec: 'OPUS' as const, clockRate: 48_000, trackNumber: 1 },
  { kind: 'video' as const, codec: 'VP8' as const, clockRate: 90_000, trackNumber: 2, width: 640, height: 360 },
];

type Present = { publications: Publication[]; spokeAt: number };

/** Writes a film of a call: the voices of everybody, and the picture of whoever spoke last. */
export async function record(path: string, people: () => Present[]) {
  const start = Date.now();
  const now = () => Date.now() - start;
  const mixer = await mixVoices(now);
  const film = new WebmCallback(TRACKS, { duration: LONGEST });
  const save = saveToFileSystem(path);
  const saved = new Promise<void>((done, fail) =>
    film.pipe((part) => save(part).then((isWhole) => void (isWhole && done()), fail)),
  );
  saved.catch(() => {}); // A full disk is reported when the film ends. Until then nobody listens.

  const voices = new Map<Publication, () => void>();
  const pictures: Picture[] = [];
  let shown: { camera: Publication; since: number; stop: () => void } | undefined;
  let slice = 0;

  function listen() {
    const present = people().flatMap(({ publications }) => publications);
    for (const voice of present)
      if (voice.track.kind === 'audio' && !voices.has(voice)) voices.set(voice, mixer.add(voice.track));
  }

  function look() {
    const [next] = people()
      .sort((a, b) => b.spokeAt - a.spokeAt)
      .flatMap(({ publications }) => publications.filter(({ track, info }) => track.kind === 'video' && !info.muted));
    if (!next || next === shown?.camera || (shown && now() - shown.since < SHOT)) return;
    shown?.stop();
    const stop = watch(next, now, (picture) => pictures.push(picture));
    shown = { camera: next, since: now(), stop };
  }

  function write(until: number) {
    for (; slice * SLICE < until; slice++) {
      const time = slice * SLICE;
      while (pictures[0] && pictures[0].time <= time) film.inputVideo({ frame: pictures.shift() });
      film.inputAudio({ frame: { data: mixer.take(slice), isKeyframe: true, time } });
    }
  }

  const work = setInterval(() => {
    listen();
    look();
    write(now() - PATIENCE);
  }, PATIENCE / 2);
  const refresh = setInterval(() => shown?.camera.askForWholePicture(), WHOLE_PICTURE_EVERY);

  /** Ends the film, and gives its length in seconds once it is on the disk. */
  return async function stop(): Promise<number> {
    clearInterval(work);
    clearInterval(refresh);
    shown?.stop();
    for (const hush of voices.values()) hush();
    write(now());
    mixer.close();
    film.stop();
    await saved;
    return Math.round(now() / 1000);
  };
}

/** Makes a film whole that was cut off: it gets its length and its size, and ends with what had reached the disk. */
export async function finish(path: string, start: Date): Promise<number> {
  const { size, mtimeMs } = await stat(path);
  if (size === 0) throw new Error('Nothing had been filmed yet.');
  const length = mtimeMs - start.getTime();
  const film = await open(path, 'r+');
  const write = (bytes: Uint8Array, position: number) => film.write(bytes, 0, bytes.length, position);
  await write(new WEBMContainer(TRACKS).createDuration(length), DurationPosition);
  await write(replaceSegmentSize(size), SegmentSizePosition);
  await film.close();
  return Math.round(length / 1000);
}
