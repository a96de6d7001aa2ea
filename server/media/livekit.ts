import type { Hear, MediaService } from './service';
import { signToken } from './tickets';

type Participant = {
  sid: string;
  identity: string;
  name?: string;
  metadata?: string;
  tracks?: { sid: string; type?: string }[];
};

/** How often the service is asked who is in which call. It would tell by itself only a server that it can reach. */
const LOOK_EVERY = 4000;

/** Carries calls through a LiveKit server elsewhere. */
export function livekitService(url: string): MediaService {
  let reachable = false;

  async function ask<Answer>(method: string, call: string | undefined, body: object = {}): Promise<Answer> {
    const video = { room: call, roomAdmin: true, roomCreate: true, roomList: true };
    const answer = await fetch(`${url.replace(/^ws/, 'http')}/twirp/livekit.RoomService/${method}`, {
      method: 'POST',
      headers: { authorization: `Bearer ${signToken({ video })}`, 'content-type': 'application/json' },
      body: JSON.stringify({ room: call, ...body }),
    });
    if (!answer.ok) throw new Error(`The media service refuses ${method}: ${await answer.text()}`);
    return answer.json() as Answer;
  }
  const order = (method: string, call: string, body?: object) => void ask(method, call, body).catch(console.error);

  const participantsOf = async (call: string) =>
    (await ask<{ participants?: Participant[] }>('ListParticipants', call)).participants ?? [];

  async function mute(call: string, isMeant: (identity: string) => boolean) {
    for (const { identity, tracks = [] } of await participantsOf(call))
      for (const { sid, type = 'AUDIO' } of tracks)
        if (type === 'AUDIO' && isMeant(identity))
          await ask('MutePublishedTrack', call, { identity, track_sid: sid, muted: true });
  }

  let known = new Map<string, Parameters<Hear>[0]>();
  async function look(hear: Hear) {
    const { rooms = [] } = await ask<{ rooms?: { name: string }[] }>('ListRooms', undefined);
    const present: typeof known = new Map();
    for (const { name: call } of rooms)
      for (const { sid, identity, name = '', metadata: sessionId = '' } of await participantsOf(call))
        present.set(sid, { sid, call, identity, name, sessionId, isIn: true });
    for (const [sid, passage] of known) if (!present.has(sid)) hear({ ...passage, isIn: false });
    for (const [sid, passage] of present) if (!known.has(sid)) hear(passage);
    known = present;
  }

  return {
    open: (app, hear) => {
      const lookAgain = () =>
        look(hear).then(
          () => (reachable = true),
          () => (reachable = false),
        );
      void lookAgain();
      const looking = setInterval(lookAgain, LOOK_EVERY);
      app.addHook('onClose', async () => clearInterval(looking));
    },
    address: () => url,
    isReachable: () => reachable,
    mute: (call, isMeant) => void mute(call, isMeant).catch(console.error),
    remove: (call, identity) => order('RemoveParticipant', call, { identity }),
    end: (call) => order('DeleteRoom', call),
  };
}
