import { RTCPeerConnection, useAudioLevelIndication, useOPUS, useSdesMid, useSdesRTPStreamId, useVP8 } from 'werift';

/** Sound and pictures as every browser and phone can send and play them. */
export const newConnection = () =>
  new RTCPeerConnection({
    iceServers: [],
    bundlePolicy: 'max-bundle',
    iceAdditionalHostAddresses: ['127.0.0.1'], // Without a network, a machine still reaches itself.
    codecs: { audio: [useOPUS()], video: [useVP8()] },
    headerExtensions: {
      audio: [useSdesMid(), useAudioLevelIndication()],
      video: [useSdesMid(), useSdesRTPStreamId()],
    },
  });

/** The description of this side, once it holds every address at which it can be reached. */
export async function localDescription(connection: RTCPeerConnection, type: 'offer' | 'answer') {
  // Without this, the package would ask a STUN server on the internet, and wait for it.
  for (const { connection: ice } of connection.iceTransports) ice.stunServer = undefined;
  await connection.setLocalDescription(await (type === 'offer' ? connection.createOffer() : connection.createAnswer()));
  if (connection.iceGatheringState !== 'complete')
    await connection.iceGatheringStateChange.watch((state) => state === 'complete');
  return { type, sdp: connection.localDescription?.sdp ?? '' };
}
