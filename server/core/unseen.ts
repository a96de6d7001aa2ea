// Why a step need not look at what the person has seen, where the same holds in several areas.

export const ADDS = 'It adds something, and changes nothing that is there.';
export const CAN_BE_UNDONE = 'It takes nothing away, and can be undone.';
export const ONLY_LOOKS = 'It only looks.';
