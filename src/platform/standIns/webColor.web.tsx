// react-native-web takes every colour apart to write the same one.
export default (color: string) => color;
