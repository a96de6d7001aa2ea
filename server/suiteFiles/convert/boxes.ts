/** Changes all elements with a tag. Those within another one of their kind are left to it. */
function changeEach(text: string, tag: string, change: (element: string) => string) {
  const parts: string[] = [];
  let [depth, start, end] = [0, 0, 0];
  for (const { 0: found, index } of text.matchAll(new RegExp(`</?${tag}(?=[\\s>])[^<>]*(?<!/)>`, 'g'))) {
    if (!found.startsWith('</')) {
      if (depth++ === 0) start = index;
    } else if (--depth === 0) {
      parts.push(text.slice(end, start));
      end = index + found.length;
      parts.push(change(text.slice(start, end)));
    }
  }
  return parts.join('') + text.slice(end);
}

function elementsIn(text: string, tag: string) {
  const found: string[] = [];
  changeEach(text, tag, (element) => `${found.push(element)}`);
  return found;
}

/** What an element holds. */
const inside = (element = '') => element.replace(/^<[^<>]*>/, '').replace(/<[^<>]*>$/, '');

const HAS_WORDS = /<w:txbxContent>.*?<w:t[\s>]/s;

/**
 * The words of text boxes, where older programs look for them. Most boxes stand there twice, in a new form and in the old
 * one. Some programs leave the old one empty, or out.
 */
export function withBoxes(document: string): string {
  const single = changeEach(document, 'mc:AlternateContent', (both) => {
    const [choice] = elementsIn(both, 'mc:Choice');
    const [old] = elementsIn(
      changeEach(both, 'mc:Choice', () => ''),
      'mc:Fallback',
    );
    const isOldEnough = old && (HAS_WORDS.test(old) || !HAS_WORDS.test(choice ?? ''));
    return withBoxes(inside(isOldEnough ? old : choice));
  });
  return changeEach(single, 'w:drawing', (drawing) => {
    const boxes = elementsIn(drawing, 'w:txbxContent');
    return boxes.length > 0 ? `<w:pict>${boxes.map(withBoxes).join('')}</w:pict>` : drawing;
  });
}
