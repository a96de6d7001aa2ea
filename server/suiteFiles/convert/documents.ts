import { strFromU8, strToU8, zipSync } from 'fflate';
import mammoth from 'mammoth';

import { escapeHtml } from '@/shared/basics/html';

import { markAlignment, withAlignment } from './alignment';
import { withBoxes } from './boxes';
import { withoutHollowLists } from './hollowLists';
import { withoutLooseEnds } from './looseEnds';
import { markNumbers, withNumbers } from './numbering';
import { diagramLines, linksOf, partReader } from './parts';
import { richDocFromHtml } from './richText';
import { withSymbols } from './symbols';
import { unpack } from './unpack';
import { elements, parseXml, textOf } from './xml';

const PICTURES = /^image\/(png|jpeg|gif|webp)$/;
/** How many bytes of pictures a document takes, since it goes back to the server whole. The others are named. */
const MOST_PICTURES = 6e6;

const STYLES = [
  'u => u',
  "br[type='page'] => br",
  "br[type='column'] => br",
  'comment-reference => sup',
  "p[style-name='Title'] => h1:fresh",
];

/** Content that the library would drop without a word. It is named in its place. */
const UNSEEN: [pattern: RegExp, name: (found: string) => string | undefined][] = [
  [/<m:(oMathPara|oMath)[\s>].*?<\/m:\1>/gs, () => '<w:r><w:t>[Equation]</w:t></w:r>'],
  [/<w:drawing>.*?<\/w:drawing>/gs, (drawing) => (drawing.includes('<c:chart') ? '<w:t>[Chart]</w:t>' : undefined)],
  [/<\/?w:(fldSimple|dir|bdo)(?=[\s/>])[^<>]*>/g, () => ''], // These tags only wrap others: the last two say which way words run.
  [/(?<=<\/?v:)(oval|arc|curve|polyline)(?=[\s/>])/g, () => 'rect'], // The words in these shapes count, not their form.
  [/<w:pPrChange\s[^<>]*?(\/>|>.*?<\/w:pPrChange>)/gs, () => ''], // How a paragraph looked before somebody changed it.
  [/<w:cr(?=[\s/>])/g, () => '<w:br'],
  [/<w:ptab(?=[\s/>])/g, () => '<w:tab'],
  // The small signs above Japanese words say how to read them, and are dropped.
  [/<w:(rt|rubyPr)>.*?<\/w:\1>|<\/?w:ruby(Base)?>/gs, () => ''],
];

/** Puts the words of a diagram in its place. */
const withDiagrams = (document: string, linesOf: (id?: string) => string[]) =>
  document.replace(/<w:drawing>.*?<\/w:drawing>/gs, (drawing) => {
    const lines = linesOf(/\br:dm="([^"]*)"/.exec(drawing)?.[1]);
    return lines.map((line) => `<w:t>${escapeHtml(line)}</w:t>`).join('<w:br/>') || drawing;
  });

/** The links from notes back to the text. Notes stand at the end here, and nothing leads back from them. */
const WAY_BACK = / ?<a href="#[\w-]+">↑<\/a>/g;

const nameUnseen = (document: string) =>
  withBoxes(UNSEEN.reduce((text, [pattern, name]) => text.replace(pattern, (found) => name(found) ?? found), document));

/** Whether a header or footer only numbers the pages, such as "Page 2 of 3" in any language. */
const isPageNumber = (text: string, part: string) => /\bPAGE\b/.test(part) && (text.match(/\p{L}+/gu) ?? []).length < 3;

const WORDS = /^w:(t|tab|ptab|br|cr)$/;

/** What stands above or below each page, other than its number. */
function atEdge(edge: 'header' | 'footer', files: Record<string, Uint8Array>) {
  const said = Object.entries(files).map(([name, file]) => {
    if (!name.startsWith(`word/${edge}`) || !name.endsWith('.xml')) return '';
    const part = strFromU8(file);
    const text = elements(parseXml(part.replaceAll('</w:p>', '<w:br/></w:p>')), WORDS)
      .map(textOf)
      .join('');
    if (part.includes('<pic:pic')) return `${text} Image`;
    return isPageNumber(text, part) ? '' : text;
  });
  return [...new Set(said)]
    .filter((text) => /\p{L}/u.test(text))
    .map((text) => `<p>[Page ${edge}: ${escapeHtml(text.replace(/\s+/g, ' ').trim())}]</p>`)
    .join('');
}

export async function readDocx(bytes: Uint8Array) {
  let size = 0;
  const convertImage = mammoth.images.imgElement(async (image) => {
    const picture = await image.readAsBase64String().catch(() => ''); // The picture may lie elsewhere.
    if (!picture || !PICTURES.test(image.contentType) || size + picture.length > MOST_PICTURES) return { src: '' };
    size += picture.length;
    return { src: `data:${image.contentType};base64,${picture}` };
  });
  const files = withoutLooseEnds(unpack(bytes));
  const read = partReader(files);
  const [numbering, styles] = [read('word/numbering.xml'), read('word/styles.xml')];
  for (const [name, file] of Object.entries(files)) {
    const [, part] = /^word\/(document|footnotes|endnotes|comments)\d*\.xml$/.exec(name) ?? [];
    if (!part) continue;
    const links = linksOf(read, name);
    const text = nameUnseen(withDiagrams(strFromU8(file), (id) => diagramLines(read, links, id)));
    files[name] = strToU8(part === 'document' ? markAlignment(markNumbers(text, numbering, styles), styles) : text);
  }
  const buffer = Buffer.from(zipSync(files, { level: 0 }));
  const options = { convertImage, styleMap: STYLES, ignoreEmptyParagraphs: false };
  const { value } = await mammoth.convertToHtml({ buffer }, options);
  const text = withSymbols(withNumbers(withAlignment(value)).replace(WAY_BACK, ''));
  return withoutHollowLists(richDocFromHtml(atEdge('header', files) + text + atEdge('footer', files)));
}
