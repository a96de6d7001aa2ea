import { useWindowDimensions } from 'react-native';

/** Whether the phone is held sideways. There, what somebody reads or writes needs the room of all else. */
export const useIsLow = () => useWindowDimensions().height < 480;
