import { randomUUID } from 'node:crypto';

import type { MeetRecording, SessionUser } from '@/shared';
import { DAY, MINUTE } from '@/shared/basics/durations';

import { fromNow, now } from '../core/clock';
import { FileAnswer } from '../core/files';
import { onDue } from '../core/jobs';
import { checkPermission } from '../core/permissions';
import { registerTexts } from '../core/records';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { idAsWord } from '../core/words';
import { media } from '../media/media';
import { hasLeftSince, peopleIn } from './attendance';
import { rooms, type StoredRoom } from './rooms';
import { chosenSettings } from './settings';

type StoredRecording = MeetRecording & {
  roomId: string;
  fileId: string;
  hostUserIds: string[];
  memberUserIds: string[];
};
type Room = Pick<StoredRoom, 'id' | 'title' | 'hostUserId' | 'coHostUserIds' | 'memberUserIds'>;

const recordings = (org: Org) => org.records<StoredRecording>('meet-recording');
registerTexts<StoredRecording>('meet-recording', ({ memberUserIds }) => memberUserIds.map(idAsWord).join(' '));

const running = (org: Org, roomId: string) => recordings(org).where({ roomId, status: 'active' })[0];
export const isRecorded = (org: Org, roomId: string) => running(org, roomId) !== undefined;

/** Puts a film into the lists of everybody who was asked to the meeting. It stays, unless an administrator has set a period. */
export function keepRecording(org: Org, room: Room, film: Pick<StoredRecording, 'status' | 'fileId' | 'durationSec'>) {
  const recording = recordings(org).put({
    ...film,
    id: randomUUID(),
    roomId: room.id,
    roomTitle: room.title,
    hostUserIds: [room.hostUserId, ...room.coHostUserIds],
    memberUserIds: room.memberUserIds,
    createdAt: now().toISOString(),
  });
  const { recordingRetentionDays: days } = chosenSettings(org);
  if (days) org.schedule('meet-recording-expiry', fromNow(days * DAY), { id: recording.id });
  return recording;
}

function forget(org: Org, id: string) {
  const recording = recordings(org).find(id);
  if (recording) org.files.remove(recording.fileId);
  recordings(org).remove(id);
}
// Older versions gave films ninety days that nobody had set.
onDue<{ id: string }>(
  'meet-recording-expiry',
  (org, { id }) => chosenSettings(org).recordingRetentionDays && forget(org, id),
);

/** The films that are being made, each with the function that ends it. */
const films = new Map<string, () => Promise<number>>();

export function startRecording(org: Org, user: SessionUser, room: StoredRoom) {
  checkPermission(org, user, 'meet.record');
  const { record } = media;
  if (!record) return refuse(409, 'The media service of this server does not record.');
  if (!room.policy.recordingEnabled) refuse(403, 'Recording is switched off for this meeting.');
  if (peopleIn(org, room.id).length === 0) refuse(409, 'Nobody is in this meeting.');
  if (isRecorded(org, room.id)) return;
  const { id, fileId } = keepRecording(org, room, { status: 'active', fileId: org.files.put('') });
  org.afterwards(() => films.set(id, record(room.code, org.files.find(fileId)?.path ?? '')));
}

export function stopRecording(org: Org, { id: roomId, memberUserIds }: Pick<Room, 'id' | 'memberUserIds'>) {
  const recording = running(org, roomId);
  if (recording) save(org, recordings(org).put({ ...recording, memberUserIds, status: 'pending' }));
}

const LEFT = 'save a film that was left unsaved';
const SOON = MINUTE;

/** Films that this server saves just now. It waits for them before it closes. */
const unsaved = new Map<string, Promise<unknown>>();
export const filmsAreSaved = () => Promise.all(unsaved.values());

/** Ends a film, and says what has become of it. If the server breaks down meanwhile, the next start does it. */
function save(org: Org, recording: StoredRecording) {
  const { id, fileId, createdAt } = recording;
  org.schedule(LEFT, fromNow(SOON), { id });
  if (unsaved.has(id)) return;
  const settle = (result: Partial<StoredRecording>) => {
    // Somebody may have deleted the recording while it was being saved.
    if (recordings(org).find(id)) recordings(org).put({ ...recording, ...result });
    else org.files.remove(fileId);
  };
  const path = org.files.find(fileId)?.path ?? '';
  // After a breakdown of the server, what had reached the disk is still a film.
  const salvage = () => media.finish?.(path, new Date(createdAt)) ?? Promise.reject(new Error('No film.'));
  const end = films.get(id) ?? salvage;
  films.delete(id);
  org.afterwards(() => {
    const saving = end()
      .then((durationSec) => settle({ status: 'completed', durationSec }))
      .catch((failure) => {
        if (recordings(org).find(id)) console.error(failure); // A deleted recording is missed by nobody.
        settle({ status: 'failed' });
      })
      .catch(console.error)
      .finally(() => unsaved.delete(id));
    unsaved.set(id, saving);
  });
}

onDue<{ id: string }>(LEFT, (org, { id }) => {
  const recording = recordings(org).find(id);
  if (recording?.status === 'pending') save(org, recording);
});

/** How long a film goes on without anybody: a lost connection is soon made anew. */
const GAP = 30_000;
const ABANDONED = 'end a recording that nobody is in';

export const awaitPeople = (org: Org, roomId: string) =>
  void (isRecorded(org, roomId) && org.schedule(ABANDONED, fromNow(GAP), { roomId }));

onDue<{ roomId: string }>(ABANDONED, (org, { roomId }) => {
  const room = rooms(org).find(roomId);
  // Somebody may have been back in between, and then another look is arranged.
  const gone = fromNow(-GAP).toISOString();
  if (room && peopleIn(org, roomId).length === 0 && !hasLeftSince(org, roomId, gone)) stopRecording(org, room);
});

/** What somebody who leaves has recorded belongs to the next one who was asked to the meeting, or to their heir. */
export function handOverRecordings(org: Org, leaverId: string, heirId: string) {
  const without = (ids: string[]) => ids.filter((id) => id !== leaverId);
  for (const recording of recordings(org).where({}, { words: idAsWord(leaverId) })) {
    const others = without(recording.memberUserIds);
    const memberUserIds = others.length > 0 ? others : [heirId];
    const hosts = without(recording.hostUserIds);
    recordings(org).put({
      ...recording,
      memberUserIds,
      hostUserIds: hosts.length > 0 ? hosts : memberUserIds.slice(0, 1),
    });
  }
}

/** The type of every film that this server makes. */
const mime = 'video/webm';

const show = ({ roomId, fileId, hostUserIds, memberUserIds, ...recording }: StoredRecording): MeetRecording => ({
  ...recording,
  mime,
});

export const listRecordings = (org: Org, { id }: SessionUser, roomId?: string) =>
  recordings(org)
    .where(roomId ? { roomId } : {}, { by: 'createdAt', descending: true, words: idAsWord(id) })
    .filter(({ memberUserIds }) => memberUserIds.includes(id))
    .map(show);

const ownRecording = (org: Org, user: SessionUser, id: string) =>
  recordings(org).need(id, 'This recording no longer exists.', ({ memberUserIds }) => memberUserIds.includes(user.id));

export const getRecording = (org: Org, user: SessionUser, id: string) => show(ownRecording(org, user, id));

export function openRecording(org: Org, user: SessionUser, id: string) {
  const { fileId, roomTitle, status } = ownRecording(org, user, id);
  const film = status === 'completed' ? org.files.find(fileId) : undefined;
  if (!film) return refuse(404, 'This recording is not ready to play yet.');
  return new FileAnswer(film, { contentType: mime, filename: `${roomTitle}.webm` });
}

export function deleteRecording(org: Org, user: SessionUser, id: string) {
  const { hostUserIds, status, roomId, memberUserIds } = ownRecording(org, user, id);
  if (!hostUserIds.includes(user.id)) refuse(403, 'Only the host can delete this recording.');
  if (status === 'active') stopRecording(org, { id: roomId, memberUserIds });
  forget(org, id);
}
