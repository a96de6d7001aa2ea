/** What the React compiler can't read it skips, and the screen draws slower without a word. Here it stops the build. */
module.exports = (api) => {
  api.cache(true);
  return { presets: [['babel-preset-expo', { 'react-compiler': { panicThreshold: 'all_errors' } }]] };
};
