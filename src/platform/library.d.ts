/** Parts of react-native-web, for which it publishes no types. */
declare module 'react-native-web/dist/exports/View/index' {
  export { View as default } from 'react-native';
}
declare module 'react-native-web/dist/exports/Text/index' {
  export { Text as default } from 'react-native';
}
declare module 'react-native-web/dist/exports/Text/TextAncestorContext' {
  const isInText: import('react').Context<boolean>;
  export default isInText;
}
