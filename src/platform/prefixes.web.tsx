// metro.config.js puts this in the place of react-native-web's list for browsers of another time.
export default <Style extends { userSelect?: string }>(style: Style) =>
  style.userSelect ? { ...style, WebkitUserSelect: style.userSelect } : style;
