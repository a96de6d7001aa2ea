// metro.config.js puts this in the place of the compiler's helper, which react-native-web calls for every element that it
// draws: browsers do the same by themselves, in a fifth of the time.
export default Object.assign;
