import { getDefaultConfig } from 'expo/metro-config.js';

import { buildEditorScript } from './scripts/editorScript.js';

buildEditorScript();

const config = getDefaultConfig(import.meta.dirname);

/** What these libraries do on phones would weigh on a browser's start, and it can do most of it by itself. */
const inBrowsers = {
  'react-native-svg': 'svg',
  '../createLucideIcon.mjs': 'iconShape',
  '@babel/runtime/helpers/objectSpread2': 'objectSpread',
  '../../../modules/prefixStyles': 'prefixes',
  './normalizeColor': 'webColor',
  './compiler/normalizeColor': 'webColor',
  '../../modules/useHover': 'noHover',
};

config.resolver.resolveRequest = (context, name, platform) =>
  platform === 'web' && name in inBrowsers
    ? { type: 'sourceFile', filePath: `${import.meta.dirname}/src/platform/standIns/${inBrowsers[name]}.web.tsx` }
    : context.resolveRequest(context, name, platform);

/** The scripts that the bundler keeps hold the settings of the build they were made for. */
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
config.cacheVersion = JSON.stringify(settings.sort());

const { getTransformOptions } = config.transformer;

/** Without a server's name, a release for phones would look for one on the phone itself. They refuse http. */
config.transformer.getTransformOptions = (entries, options, ...rest) => {
  if (options.platform !== 'web' && !options.dev && !/^https:.*[^/]$/.test(process.env.EXPO_PUBLIC_SERVER))
    throw new Error('A release for phones needs EXPO_PUBLIC_SERVER, such as https://suite.example.com');
  return getTransformOptions(entries, options, ...rest);
};

export default config;
