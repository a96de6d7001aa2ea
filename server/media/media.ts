import { livekitService } from './livekit';
import { ownService } from './ownService';

const { LIVEKIT_URL } = process.env;

export const media = LIVEKIT_URL ? livekitService(LIVEKIT_URL) : ownService;
