// metro.config.js puts this in the place of the library's: nothing here changes under a mouse that presses nothing.
export default () => {};
