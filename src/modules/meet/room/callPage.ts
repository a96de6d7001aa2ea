/*
 * Puts a whole call page into one HTML string. Its script loads the media client, then waits until
 * window.__qvMeetStart is called with an address, a token and the devices wanted. That start lets
 * clientSettled finish first, which happens after a failed load too, so that the failure can be
 * reported. It attaches the room's handlers before connecting, then shows tiles and posts what
 * happens as JSON through ReactNativeWebView. The handlers and buttons share the object meet; its
 * started flag makes a second start do nothing, so another attempt needs a fresh page.
 */
import { webAddress } from '@/api/config';
import { LIVEKIT_CLIENT } from '@/shared/meet';

/**
 * The script that joins calls, unless a build takes it from elsewhere. Its digest (subresource integrity) proves that
 * it is the right one.
 */
const CLIENT = process.env.EXPO_PUBLIC_LIVEKIT_CLIENT || webAddress(LIVEKIT_CLIENT.path);

/**
 * The script relies on these class names: "seen" uncovers the video, "speaks" colours the outline,
 * and "own" mirrors a person's own picture. A hidden video keeps its place, and the initial from
 * data-initial shows through beneath it. An empty status line takes no room, which is why the
 * script clears it with an empty text. With min-height 0 the grid scrolls instead of pushing the
 * buttons off the page. A page 390px wide leaves 374px inside the padding, enough for two columns
 * of 183px; with one or two tiles the narrow-screen rule makes it a single column.
 */
const STYLE = `
  * { box-sizing: border-box; margin: 0 }
  html, body { height: 100% }
  body { display: flex; flex-direction: column; background: #070b1a; color: #fff; font: 14px/1.4 system-ui, sans-serif; -webkit-tap-highlight-color: transparent }
  #status { padding: 6px 16px; text-align: center; color: #aab3d0; overflow-wrap: anywhere }
  #status:empty { display: none }
  #grid { flex: 1; min-height: 0; overflow-y: auto; display: grid; align-content: safe center; grid-auto-rows: max-content; grid-template-columns: repeat(auto-fit, minmax(140px, 1fr)); gap: 8px; padding: 8px }
  @media (max-width: 500px) and (min-height: 321px) { #grid:not(:has(> :nth-child(3))) { grid-template-columns: 1fr } }
  .tile { position: relative; aspect-ratio: 4 / 3; overflow: hidden; border-radius: 14px; background: #141d3d; outline: 3px solid transparent; outline-offset: -3px; transition: outline-color .2s }
  .tile.speaks { outline-color: #5fd38a }
  .tile::before { content: attr(data-initial); position: absolute; inset: 0; margin: auto; width: 64px; height: 64px; border-radius: 50%; background: #f5a623; color: #1a1200; font: 600 26px/64px system-ui, sans-serif; text-align: center }
  .tile video { position: relative; width: 100%; height: 100%; object-fit: cover; visibility: hidden }
  .tile.seen video { visibility: visible }
  .tile.own video { transform: scaleX(-1) }
  .tile span { position: absolute; left: 8px; bottom: 8px; max-width: calc(100% - 16px); padding: 2px 8px; border-radius: 7px; background: rgba(6, 10, 26, .72); font-weight: 600; font-size: 13px; white-space: nowrap; overflow: hidden; text-overflow: ellipsis }
  #bar { display: flex; justify-content: center; align-items: center; gap: 20px; padding: 12px 16px 16px }
  button { display: flex; flex-direction: column; align-items: center; justify-content: center; gap: 3px; width: 64px; height: 64px; padding: 0; border: 0; border-radius: 50%; background: #26315c; color: #fff; font: 600 11px/1 system-ui, sans-serif; cursor: pointer }
  svg { width: 20px; height: 20px; fill: none; stroke: currentColor; stroke-width: 2; stroke-linecap: round; stroke-linejoin: round }
  button:active { opacity: .75 }
  button:focus-visible { outline: 3px solid #f5a623; outline-offset: 2px }
  button.off { background: #8c1d18 }
  #leave { width: 76px; height: 76px; background: #d92d20; font-size: 13px }
  /* A phone held sideways: everybody in one row, as high as the page. */
  @media (max-height: 320px) {
    #grid { grid-auto-flow: column; grid-template: 100% / none; grid-auto-columns: minmax(120px, 1fr); padding: 4px 8px }
    .tile { aspect-ratio: auto }
    #bar { gap: 12px; padding: 2px 8px 4px }
    button { width: 46px; height: 46px; font-size: 10px }
    #leave { width: 52px; height: 52px; font-size: 11px }
  }`;

/**
 * Gives a button's markup as a string. The id is what the script looks up to set onclick and to
 * toggle the "off" class. The label must stay the last element inside the button, because
 * showDevices writes its new words into lastElementChild; an element put after the span would
 * receive them instead. The svg is hidden from screen readers, so the label alone names the
 * button. All three arguments go into the HTML unescaped, so they have to be constants like those
 * below, not text that people have typed.
 */
const button = (id: string, label: string, shape: string) =>
  `<button id="${id}"><svg aria-hidden="true" viewBox="0 0 24 24"><path d="${shape}"/></svg><span>${label}</span></button>`;

/**
 * The ids tie these buttons to the script. Leave works as soon as the script has run, even before
 * there is a room, while Mic and Cam get their handlers in listen, once a room has been created.
 * Leave sets its flag before it disconnects, so the Disconnected handler stays silent and the app
 * hears "leave" rather than a lost call. The words Mic and Cam stand again in showDevices, which
 * swaps them for "Muted" and "Cam off"; change both places together. Joining with an empty string
 * keeps commas out of the page.
 */
const BUTTONS = [
  button('mic', 'Mic', 'M12 3a3 3 0 0 0-3 3v5a3 3 0 0 0 6 0V6a3 3 0 0 0-3-3ZM5.5 11a6.5 6.5 0 0 0 13 0M12 17.5V21'),
  button(
    'cam',
    'Cam',
    'M4 7h10a1.5 1.5 0 0 1 1.5 1.5v7A1.5 1.5 0 0 1 14 17H4a1.5 1.5 0 0 1-1.5-1.5v-7A1.5 1.5 0 0 1 4 7ZM15.5 11l6-3.5v9l-6-3.5',
  ),
  button('leave', 'Leave', 'M14 4h4a2 2 0 0 1 2 2v12a2 2 0 0 1-2 2h-4M10 16l-4-4 4-4M6 12h9'),
].join('');

/** The script of the page. Names come from other people, so they are only ever put in as text. */
const SCRIPT = `
  const meet = (window.__qvMeet = { room: null, started: false, micOn: true, camOn: true });
  const byId = (id) => document.getElementById(id);
  const status = (text) => { byId('status').textContent = text; };
  const wordsOf = (error) => (error && error.message) || String(error);
  const post = (type, more) => {
    try { window.ReactNativeWebView.postMessage(JSON.stringify({ type, ...more })); } catch {}
  };

  const client = document.createElement('script');
  Object.assign(client, { src: CLIENT.src, integrity: CLIENT.integrity, crossOrigin: 'anonymous', async: true });
  const clientSettled = new Promise((settle) => {
    client.onload = () => {
      status('Media client ready');
      post('ready');
      settle();
    };
    client.onerror = () => {
      status('Could not load LiveKit from CDN');
      post('error', { message: 'Could not load LiveKit client (CDN blocked or offline).' });
      settle();
    };
  });
  document.head.append(client);

  const tileId = ({ identity, sid }) => 'p-' + (identity || sid).replace(/[^A-Za-z0-9_-]/g, '_');
  function ensureTile(participant) {
    const known = byId(tileId(participant));
    if (known) return known;
    const name = participant.name || participant.identity || 'Guest';
    const tile = document.createElement('div');
    tile.id = tileId(participant);
    tile.className = participant.isLocal ? 'tile own' : 'tile';
    tile.dataset.initial = [...name.trim()][0]?.toUpperCase() ?? '?';
    const video = Object.assign(document.createElement('video'), { autoplay: true, playsInline: true, muted: participant.isLocal });
    const label = Object.assign(document.createElement('span'), { textContent: name });
    tile.append(video, label);
    byId('grid').append(tile);
    return tile;
  }
  /** Without a picture, a tile shows the first letter of the name. */
  const showPicture = (participant, isOn) => ensureTile(participant).classList.toggle('seen', isOn);
  function attachTrack(track, participant) {
    if (!track || (track.kind === 'audio' && participant.isLocal)) return;
    const tile = ensureTile(participant);
    if (track.kind === 'video') {
      track.attach(tile.querySelector('video'));
      showPicture(participant, !track.isMuted);
    } else if (track.attachedElements.length === 0) {
      const audio = track.attach();
      audio.autoplay = true;
      tile.append(audio);
    }
  }

  function participantCount() {
    try { return 1 + meet.room.remoteParticipants.size; } catch { return 0; }
  }
  function showDevices() {
    const paint = (id, isOn, on, off) => {
      byId(id).lastElementChild.textContent = isOn ? on : off;
      byId(id).classList.toggle('off', !isOn);
    };
    paint('mic', meet.micOn, 'Mic', 'Muted');
    paint('cam', meet.camOn, 'Cam', 'Cam off');
  }
  function postState() {
    const { micOn, camOn } = meet;
    post('state', { micOn, camOn, participantCount: participantCount() });
  }

  const isConnected = () => meet.room?.state === 'connected';
  const DEVICES = {
    micOn: { name: 'mic', set: (on) => meet.room.localParticipant.setMicrophoneEnabled(on) },
    camOn: { name: 'cam', set: (on) => meet.room.localParticipant.setCameraEnabled(on) },
  };
  /** What people read when the phone has refused a device, so that nobody believes they are heard. */
  const REFUSED = {
    micOn: 'Nobody hears you. Allow the microphone, then tap “Muted”.',
    camOn: 'Nobody sees you. Allow the camera, then tap “Cam off”.',
  };
  const refused = new Set();
  async function apply(device) {
    refused.delete(device);
    try {
      await DEVICES[device].set(meet[device]);
    } catch (error) {
      if (meet[device]) {
        post('log', { message: DEVICES[device].name + ' enable failed: ' + wordsOf(error) });
        refused.add(device);
      }
      meet[device] = false;
    }
    if (isConnected()) status([...refused].map((one) => REFUSED[one]).join(' '));
  }
  async function flip(device) {
    meet[device] = !meet[device];
    showDevices();
    if (isConnected()) await apply(device);
    showDevices();
    postState();
  }

  let leaving = false;
  byId('leave').onclick = async () => {
    leaving = true;
    try { await meet.room?.disconnect(true); } catch {}
    post('leave');
  };

  /** Why people find themselves outside when their connection is fine. */
  const REASONS = {
    ROOM_DELETED: 'the host has ended the meeting',
    PARTICIPANT_REMOVED: 'the host has removed you',
    DUPLICATE_IDENTITY: 'you have joined on another device',
  };
  const reasonOf = (code) => {
    const name = LivekitClient.DisconnectReason[code] ?? code ?? 'unknown';
    return REASONS[name] ?? String(name).toLowerCase().replaceAll('_', ' ');
  };

  const goOn = () => { post('connected'); postState(); };
  // The browser notices at once that its network has gone, and the call only after half a minute.
  addEventListener('offline', () => isConnected() && post('reconnecting'));
  addEventListener('online', () => isConnected() && goOn());

  function listen(room, events) {
    const handlers = {
      TrackSubscribed: (track, _publication, participant) => { attachTrack(track, participant); postState(); },
      TrackUnsubscribed: (track) => { try { track.detach(); } catch {} },
      LocalTrackPublished: ({ track }, participant) => attachTrack(track, participant),
      ParticipantConnected: (participant) => { ensureTile(participant); postState(); },
      ParticipantDisconnected: (participant) => { byId(tileId(participant))?.remove(); postState(); },
      ActiveSpeakersChanged: (speakers) => {
        for (const tile of document.querySelectorAll('.speaks')) tile.classList.remove('speaks');
        for (const speaker of speakers) byId(tileId(speaker))?.classList.add('speaks');
      },
      TrackMuted: ({ kind }, participant) => {
        if (kind === 'video') return showPicture(participant, false);
        if (!participant.isLocal || !meet.micOn) return;
        meet.micOn = false; // The host has switched the microphone off.
        showDevices();
        postState();
      },
      TrackUnmuted: ({ kind }, participant) => { if (kind === 'video') showPicture(participant, true); },
      RecordingStatusChanged: () => post('recording'),
      Reconnecting: () => post('reconnecting'),
      SignalReconnecting: () => post('reconnecting'),
      Reconnected: goOn,
      Disconnected: (code) => {
        if (leaving) return;
        const reason = reasonOf(code);
        status('Disconnected (' + reason + ')');
        byId('grid').replaceChildren();
        post('disconnected', { reason });
      },
    };
    for (const [name, handler] of Object.entries(handlers)) room.on(events[name], handler);
    byId('mic').onclick = () => flip('micOn');
    byId('cam').onclick = () => flip('camOn');
  }

  window.__qvMeetStart = async ({ url, token, audio, video }) => {
    if (meet.started) return;
    Object.assign(meet, { started: true, micOn: Boolean(audio), camOn: Boolean(video) });
    showDevices();
    await clientSettled;
    const { Room, RoomEvent } = window.LivekitClient ?? {};
    if (!Room) {
      status('LiveKit client missing');
      return post('error', { message: 'LiveKit client failed to load (CDN). Check network.' });
    }
    if (!url || !token) {
      status('Missing connection info');
      return post('error', { message: 'Missing LiveKit URL or token from server.' });
    }
    status('Connecting to ' + url.replace(/^wss?:\\/\\//, '') + '…');
    post('log', { message: 'connect ' + url });
    const room = (meet.room = new Room({ adaptiveStream: true, dynacast: true }));
    listen(room, RoomEvent);
    try {
      await room.connect(url, token, { autoSubscribe: true, maxRetries: 2, peerConnectionTimeout: 45000 });
      status('');
      ensureTile(room.localParticipant);
      await apply('micOn');
      await apply('camOn');
      for (const participant of room.remoteParticipants.values()) {
        ensureTile(participant);
        for (const { track } of participant.trackPublications.values()) attachTrack(track, participant);
      }
      showDevices();
      if (room.state === 'disconnected') return; // The host has ended the call, or the connection was lost, while the devices came on.
      goOn();
    } catch (error) {
      status('Failed: ' + wordsOf(error));
      post('error', { message: wordsOf(error) });
    }
  };
`;

/** The page in which a call runs. It loads the client and nothing else. */
export const CALL_PAGE = `<!doctype html><html lang="en"><head><meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, viewport-fit=cover">
<meta http-equiv="Content-Security-Policy" content="default-src 'none'; script-src 'unsafe-inline' ${CLIENT}; style-src 'unsafe-inline'; connect-src *;">
<title>Meeting</title><style>${STYLE}</style></head><body>
<div id="status" role="status">Loading media client…</div><div id="grid"></div>
<div id="bar">${BUTTONS}</div>
<script>{ const CLIENT = ${JSON.stringify({ src: CLIENT, integrity: LIVEKIT_CLIENT.integrity })};${SCRIPT}}</script>
</body></html>`;
