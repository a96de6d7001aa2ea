import type * as Phone from './VideoFrame';

export const VideoFrame: typeof Phone.VideoFrame = ({ title, uri, onFail }) => (
  // biome-ignore lint/a11y/useMediaCaption: nobody has written down what is said.
  <video
    aria-label={title}
    src={uri}
    onError={onFail}
    controls
    autoPlay
    playsInline
    style={{ flex: 1, minHeight: 0, width: '100%', background: '#000000' }}
  />
);
