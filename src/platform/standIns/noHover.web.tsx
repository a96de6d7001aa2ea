// Nothing here changes under a mouse that presses nothing, so buttons need not listen for it.
export default () => {};
