import type {
  MeetInviteResult,
  MeetJoinResult,
  MeetRecording,
  MeetRoom,
  MeetSettings,
  MeetStatus,
} from '@/shared/meet';
import type {
  BreakoutCreate,
  BreakoutMove,
  CreateMeetRoom,
  HostAction,
  InviteMeet,
  JoinMeetRoom,
  MeetOrgSettings,
  ScheduleMeet,
  UpdateMeetRoom,
} from '@/shared/requests';

import { webAddress } from './config';
import { ifSet, type RestClient, url } from './rest';

export const meetOperations = (rest: RestClient) => ({
  meetStatus: () => rest.get<MeetStatus>('/meet/status'),
  meetSettings: () => rest.get<MeetSettings>('/meet/settings'),
  updateMeetSettings: (input: MeetOrgSettings) => rest.patch<MeetSettings>('/meet/settings', input),
  listMeetRooms: (filter?: 'upcoming' | 'recent') => rest.get<MeetRoom[]>('/meet/rooms', ifSet({ filter })),
  createMeetRoom: (input: CreateMeetRoom = {}) => rest.post<MeetRoom>('/meet/rooms', input),
  scheduleMeet: (input: ScheduleMeet) => rest.post<void>('/meet/schedule', input),
  getMeetRoom: (idOrCode: string) => rest.get<MeetRoom>(url`/meet/rooms/${idOrCode}`),
  updateMeetRoom: (id: string, input: UpdateMeetRoom) => rest.patch<MeetRoom>(url`/meet/rooms/${id}`, input),
  joinMeet: (input: JoinMeetRoom) => rest.post<MeetJoinResult>('/meet/join', input),
  meetRoomToken: (id: string, displayName?: string) =>
    rest.post<MeetJoinResult>(url`/meet/rooms/${id}/token`, { displayName }),
  meetHostAction: (id: string, input: HostAction) => rest.post<MeetRoom>(url`/meet/rooms/${id}/actions`, input),
  inviteToMeet: (id: string, input: InviteMeet) => rest.post<MeetInviteResult>(url`/meet/rooms/${id}/invite`, input),
  endMeet: (id: string) => rest.post<void>(url`/meet/rooms/${id}/end`),
  listMeetChat: (id: string) => rest.get(url`/meet/rooms/${id}/chat`),
  sendMeetChat: (id: string, body: string) => rest.post(url`/meet/rooms/${id}/chat`, { body }),
  createMeetBreakouts: (id: string, input: BreakoutCreate) => rest.post(url`/meet/rooms/${id}/breakouts`, input),
  closeMeetBreakouts: (id: string) => rest.post<void>(url`/meet/rooms/${id}/breakouts/close`),
  moveMeetBreakout: (id: string, input: BreakoutMove) => rest.post(url`/meet/rooms/${id}/breakouts/move`, input),
  meetBreakoutToken: (id: string, breakoutId: string) =>
    rest.post<MeetJoinResult>(url`/meet/rooms/${id}/breakouts/${breakoutId}/token`),
  meetAttendance: (id: string) => rest.get(url`/meet/rooms/${id}/attendance`),
  listMeetRecordings: (roomId?: string) => rest.get<MeetRecording[]>('/meet/recordings', ifSet({ roomId })),
  getMeetRecording: (id: string) => rest.get<MeetRecording>(url`/meet/recordings/${id}`),
  deleteMeetRecording: (id: string) => rest.delete<void>(url`/meet/recordings/${id}`),
  meetSipStatus: () => rest.get('/meet/sip/status'),

  meetRecordingContentUrl: (id: string) => rest.contentUrl(url`/meet/recordings/${id}/content`),
});

/** The link with which people join a room from anywhere. */
export const meetShareUrl = ({ joinPath, code }: MeetRoom) =>
  joinPath?.startsWith('http') ? joinPath : webAddress(joinPath?.startsWith('/') ? joinPath : `/meet/r/${code}`);
