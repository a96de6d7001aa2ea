import { getDefaultConfig } from 'expo/metro-config.js';

const config = getDefaultConfig(import.meta.dirname);

/** Browsers draw vectors by themselves. The library that does it on phones would weigh on their start. */
config.resolver.resolveRequest = (context, name, platform) =>
  platform === 'web' && name === 'react-native-svg'
    ? { type: 'sourceFile', filePath: `${import.meta.dirname}/src/platform/svg.web.tsx` }
    : context.resolveRequest(context, name, platform);

export default config;
