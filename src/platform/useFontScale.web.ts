import { create } from 'zustand';

const SIZE = 15;

function measure() {
  const line = document.createElement('div');
  line.style.cssText = `position: absolute; font: ${SIZE}px/1 sans-serif`;
  line.textContent = 'A';
  document.body.append(line);
  const { height } = line.getBoundingClientRect();
  line.remove();
  return height / SIZE;
}

const useScale = create(() => 1);
/** After how many milliseconds the letters are measured. The first screen need not wait for that. */
const LATER = 500;
if (globalThis.document) setTimeout(() => useScale.setState(measure(), true), LATER);

/** How much larger than written letters are: browsers can zoom texts alone, and have a least size for them. */
export const useFontScale = () => useScale();
