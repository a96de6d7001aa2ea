// metro.config.js puts this in the place of react-native-web's, which takes every colour apart to write the same one.
export default (color: string) => color;
