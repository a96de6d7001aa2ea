// The compiler's helper for copying objects, which react-native-web calls for every element that it draws. Browsers do the
// same by themselves, in a fifth of the time.
export default Object.assign;
