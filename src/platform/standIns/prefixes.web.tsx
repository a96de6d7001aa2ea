// react-native-web's prefixes for browsers of another time. Safari still needs this one.
export default <Style extends { userSelect?: string }>(style: Style) =>
  style.userSelect ? { ...style, WebkitUserSelect: style.userSelect } : style;
