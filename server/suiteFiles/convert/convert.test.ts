/*
 * Builds small Office, OpenDocument, CSV and Markdown files in memory and compares what the
 * converters make of them. The helpers write just the parts that a case needs, zip them with
 * office and leave the rest out, so a test also shows what the reader can do without. Results are
 * cut down before they are compared: slides to their words by wordsOf, letters to markup by page,
 * and workbooks to their cells by cellsIn. The tests go from slides through letters, workbooks,
 * text tables and Markdown to files that are refused.
 */
import { strFromU8, strToU8, unzipSync, zipSync } from 'fflate';
import { expect, test } from 'vitest';

import type { RichDoc, SlideDeck, Workbook } from '@/shared';
import { escapeAttribute } from '@/shared/basics/html';
import { richDocToHtml } from '@/shared/docExports';

import { KINDS } from '../kinds';
import { convert } from './convert';
import { richDocFromMarkdown } from './richText';

const office = (files: Record<string, string>) =>
  zipSync(Object.fromEntries(Object.entries(files).map(([name, text]) => [name, strToU8(text)])));
const text = (words: string) => strToU8(words);
/**
 * Gives one list for each slide: its elements in order, then its notes. An element that is not
 * text leaves an empty string, so it still shows in the comparison.
 */
const wordsOf = (deck: unknown) =>
  (deck as SlideDeck).slides.map(({ elements, notes }) => [
    ...elements.map((element) => (element.type === 'text' ? element.text : '')),
    notes,
  ]);

const OFFICE = 'http://schemas.openxmlformats.org';
/**
 * The namespace declarations for the root of a letter's parts. Most are made from the common
 * address, so w stands for its wordprocessingml/2006/main; the last three are written out because
 * they do not follow that pattern or prefix list.
 */
const SPACES = Object.entries({
  w: 'wordprocessingml/2006/main',
  r: 'officeDocument/2006/relationships',
  wp: 'drawingml/2006/wordprocessingDrawing',
  a: 'drawingml/2006/main',
  pic: 'drawingml/2006/picture',
  c: 'drawingml/2006/chart',
  m: 'officeDocument/2006/math',
})
  .map(([short, name]) => `xmlns:${short}="${OFFICE}/${name}"`)
  .concat('xmlns:v="urn:schemas-microsoft-com:vml"')
  .concat('xmlns:w14="http://schemas.microsoft.com/office/word/2010/wordml"')
  .concat(`xmlns:mc="${OFFICE}/markup-compatibility/2006"`)
  .join(' ');
/**
 * Writes the part that ties ids to other parts. Targets go in as they stand, without escaping, and
 * one test below uses this to add a further attribute.
 */
const links = (...targets: [id: string, type: string, target: string][]) =>
  `<Relationships xmlns="${OFFICE}/package/2006/relationships">${targets.map(([id, type, target]) => `<Relationship Id="${id}" Type="${OFFICE}/officeDocument/2006/relationships/${type}" Target="${target}"/>`).join('')}</Relationships>`;
/**
 * Each line of the words becomes a paragraph of its own. The words are placed in the markup
 * unescaped, so callers write an ampersand as an entity themselves.
 */
const shape = (words: string, place = '') =>
  `<p:sp><p:nvPr>${place}</p:nvPr><p:txBody>${words
    .split('\n')
    .map((line) => `<a:p><a:r><a:t>${line}</a:t></a:r></a:p>`)
    .join('')}</p:txBody></p:sp>`;

test('a presentation gives its slides in their order, each with its title first and its notes apart', async () => {
  // The presentation names r2 before r1, so two.xml must come first whatever the parts are called.
  // One target is relative to the ppt folder and the other starts at the root, and both have to be
  // found.
  const file = office({
    'ppt/presentation.xml': '<p:presentation><p:sldId r:id="r2"/><p:sldId r:id="r1"/></p:presentation>',
    'ppt/_rels/presentation.xml.rels': links(['r1', 'slide', 'slides/one.xml'], ['r2', 'slide', '/ppt/slides/two.xml']),
    'ppt/slides/one.xml': `<p:sld>${shape('7', '<p:ph type="sldNum"/>')}${shape('One')}${shape('a &amp; b\n\uf0b375')}</p:sld>`,
    'ppt/slides/two.xml': `<p:sld>${shape('Wickford', '<p:ph type="ftr"/>')}</p:sld>`,
    'ppt/slides/_rels/two.xml.rels': links(
      ['r1', 'notesSlide', '../notesSlides/n.xml'],
      ['r2', 'comments', '../c.xml'],
    ),
    'ppt/c.xml': '<p:cmLst><p:cm><p:text>Six?</p:text></p:cm></p:cmLst>',
    'ppt/notesSlides/n.xml': `<p:notes>${shape('7')}${shape('Slowly', '<p:ph type="body"/>')}</p:notes>`,
  });
  const { title, body } = await convert(KINDS.slides, 'Talk.PPTX', file);
  // The second slide's number 7 is dropped, and One becomes its title without being marked as one.
  // The first slide has only a footer, so its title is empty and Wickford follows it. Of the notes
  // only the body counts, not the 7 there, and the comment is added below them. The sign from the
  // private range comes out as ≥.
  expect([title, wordsOf(body)]).toEqual([
    'Talk',
    [
      ['', 'Wickford', 'Slowly\n[Comment: Six?]'],
      ['One', 'a & b\n≥75', ''],
    ],
  ]);

  // In this format the notes stand inside the page itself, so their words must not turn up among
  // those of the slide. The element between Three and lamps stands for a space.
  const open = office({
    'content.xml': `<draw:page><draw:frame><text:p>Three<text:s/>lamps</text:p></draw:frame><presentation:notes>
      <draw:frame><draw:text-box><text:p>Aside</text:p></draw:text-box></draw:frame></presentation:notes></draw:page>`,
  });
  expect(wordsOf((await convert(KINDS.slides, 'Talk.odp', open)).body)).toEqual([['Three lamps', 'Aside']]);
});

test('a slide says what stands in its diagrams', async () => {
  const point = (words: string) => `<dgm:pt><dgm:t><a:p><a:r><a:t>${words}</a:t></a:r></a:p></dgm:t></dgm:pt>`;
  // The slide holds only a reference to its diagram, and the words lie in the part that r2 names.
  // The reader has to follow it from the slide's own links.
  const file = office({
    'ppt/presentation.xml': '<p:presentation><p:sldId r:id="r1"/></p:presentation>',
    'ppt/_rels/presentation.xml.rels': links(['r1', 'slide', 'slides/one.xml']),
    'ppt/slides/one.xml': `<p:sld>${shape('Plan', '<p:ph type="title"/>')}<p:graphicFrame><dgm:relIds r:dm="r2"/></p:graphicFrame></p:sld>`,
    'ppt/slides/_rels/one.xml.rels': links(['r2', 'diagramData', '../diagrams/data1.xml']),
    'ppt/diagrams/data1.xml': `<dgm:dataModel>${point('Draw')}${point('')}${point('Build')}</dgm:dataModel>`,
  });
  // The empty point leaves no blank line between Draw and Build.
  expect(wordsOf((await convert(KINDS.slides, 'Talk.pptx', file)).body)).toEqual([['Plan', 'Draw\nBuild', '']]);
});

test('a slide names its pictures and charts, and shows a table line by line', async () => {
  const line = (words: string) => `<a:p><a:r><a:t>${words}</a:t></a:r></a:p>`;
  const row = (...cells: string[]) => `<a:tr>${cells.map((cell) => `<a:tc>${line(cell)}</a:tc>`).join('')}</a:tr>`;
  const frame = (inside: string) => `<p:graphicFrame>${inside}</p:graphicFrame>`;
  const slide = (inside: string) => `<p:sld>${inside}</p:sld>`;
  // A document type declaration in the printer settings must not get the file refused, although
  // the same thing in the content of a file does so in the last test.
  const file = office({
    // Macs keep such settings beside the slides.
    'ppt/printerSettings/printerSettings1.xml': '<!DOCTYPE plist>',
    'ppt/presentation.xml': `<p:presentation>${'<p:sldId r:id="r1"/>'.repeat(3)}<p:sldId r:id="r2"/></p:presentation>`,
    'ppt/_rels/presentation.xml.rels': links(['r1', 'slide', 'one.xml'], ['r2', 'slide', 'two.xml']),
    'ppt/one.xml': slide(
      `<p:pic><p:cNvPr descr="A&#10;lamp"/></p:pic>${frame('<c:chart/>')}${shape('2026', '<p:ph type="dt"/>')}${shape('Sales', '<p:ph type="ctrTitle"/>')}`,
    ),
    'ppt/two.xml': slide(frame(`<a:tbl>${row('Lamp', 'Price')}${row('Harbour', '240')}</a:tbl>`)),
  });
  // The presentation names r1 three times, yet the slide comes once. Its title stands last in the
  // file and is still put first. The line break within the picture's description becomes a space,
  // and the date 2026 stays, unlike a slide number. The table has no title above it, which leaves
  // the first string empty.
  expect(wordsOf((await convert(KINDS.slides, 'Talk.pptx', file)).body)).toEqual([
    ['Sales', '[A lamp]\n[Chart]\n2026', ''],
    ['', 'Lamp | Price\nHarbour | 240', ''],
  ]);
});

/** A letter, and what it names in its other parts. */
const letter = (body: string, named: Parameters<typeof links> = [], parts: Record<string, string> = {}) =>
  office({
    '[Content_Types].xml': `<Types xmlns="${OFFICE}/package/2006/content-types"><Default Extension="png" ContentType="image/png"/></Types>`,
    '_rels/.rels': links(['r1', 'officeDocument', 'word/document.xml']),
    'word/_rels/document.xml.rels': links(...named),
    'word/document.xml': `<w:document ${SPACES}><w:body>${body}</w:body></w:document>`,
    ...parts,
  });
const run = (words: string, look = '') => `<w:r><w:rPr>${look}</w:rPr><w:t>${words}</w:t></w:r>`;
/**
 * The style has to be given by its id, not its name. More holds further properties, such as
 * alignment or numbering, and follows the style.
 */
const paragraph = (inside: string, style = '', more = '') =>
  `<w:p><w:pPr>${style && `<w:pStyle w:val="${style}"/>`}${more}</w:pPr>${inside}</w:p>`;
/**
 * The source is a whole attribute: r:embed names a picture within the file, and r:link one that
 * lies elsewhere.
 */
const picture = (source: string) =>
  `<w:r><w:drawing><wp:inline><a:graphic><a:graphicData><pic:pic><pic:blipFill><a:blip ${source}/></pic:blipFill></pic:pic></a:graphicData></a:graphic></wp:inline></w:drawing></w:r>`;
const contentOf = async (file: Uint8Array) =>
  ((await convert(KINDS.docs, 'Letter.docx', file)).body as RichDoc).content ?? [];
/** What a document shows, as markup. */
const page = async (file: Uint8Array) => richDocToHtml({ type: 'doc', content: await contentOf(file) });

test('a letter keeps its headings, looks, tables and pictures', async () => {
  const file = letter(
    `${paragraph(run('Lamps'), 'Heading1')}${paragraph(run('dim', '<w:b/><w:u w:val="single"/>'))}
      <w:tbl><w:tr><w:tc>${paragraph(run('28 cm'))}</w:tc></w:tr></w:tbl>${paragraph(picture('r:embed="r1"'))}`,
    [['r1', 'image', 'media/lamp.png']],
    { 'word/media/lamp.png': 'png' },
  );
  const cell = { type: 'paragraph', content: [{ type: 'text', text: '28 cm' }] };
  // The picture leaves its paragraph and becomes a block of its own, with its bytes inside the
  // address. The type image/png comes from the list of content types that letter writes, and the
  // three letters png serve as the bytes.
  expect(await contentOf(file)).toEqual([
    { type: 'heading', attrs: { level: 1 }, content: [{ type: 'text', text: 'Lamps' }] },
    { type: 'paragraph', content: [{ type: 'text', text: 'dim', marks: [{ type: 'bold' }, { type: 'underline' }] }] },
    { type: 'table', content: [{ type: 'tableRow', content: [{ type: 'tableCell', content: [cell] }] }] },
    { type: 'image', attrs: { src: `data:image/png;base64,${btoa('png')}`, alt: '' } },
  ]);
});

test('a letter names what it cannot show, and its boxes stay ticked', async () => {
  // Word keeps the state of a box and also the sign for it, so both are written here in agreement.
  const box = (isTicked: number) =>
    `<w:sdt><w:sdtPr><w14:checkbox><w14:checked w14:val="${isTicked}"/></w14:checkbox></w:sdtPr><w:sdtContent>${run(isTicked ? '☒' : '☐')}</w:sdtContent></w:sdt>`;
  const chart = '<w:r><w:drawing><a:graphic><a:graphicData><c:chart/></a:graphicData></a:graphic></w:drawing></w:r>';
  // Makes a header or a footer. The words may close the run and open another one, which is how the
  // cases below bring a tab and a page number into it.
  const edge = (tag: string, words: string) => `<w:${tag} ${SPACES}>${paragraph(run(words))}</w:${tag}>`;
  const file = letter(
    paragraph(run('Form'), 'Title') +
      paragraph(`${box(1)}${run('Urgent ')}${box(0)}${run('Routine')}`) +
      paragraph(`${run('So ')}<m:oMath><m:r><m:t>a+b</m:t></m:r></m:oMath>${chart}${picture('r:link="r1"')}`) +
      paragraph(`<w:fldSimple w:instr="SEQ">${run('7')}</w:fldSimple><w:r><w:commentReference w:id="0"/></w:r>`),
    [
      ['r1', 'image', 'https://wickford.test/lamp.png'],
      ['r2', 'comments', 'comments.xml'],
    ],
    {
      'word/styles.xml': `<w:styles ${SPACES}><w:style w:type="paragraph" w:styleId="Title"><w:name w:val="Title"/></w:style></w:styles>`,
      'word/comments.xml': `<w:comments ${SPACES}><w:comment w:id="0" w:initials="TL">${paragraph(run('Six?'))}</w:comment></w:comments>`,
      'word/header1.xml': edge('hdr', 'Wickford</w:t><w:ptab/><w:t>&amp; Co'),
      'word/header2.xml': edge('hdr', 'Wickford &amp; Co'),
      'word/footer1.xml': edge('ftr', 'Page 1</w:t></w:r><w:r><w:instrText>PAGE</w:instrText></w:r><w:r><w:t>'),
    },
  );
  // Both headers say the same once the tab has become a space, so they are shown once. The footer
  // with the page number is left out. The linked picture becomes a word, as an equation and a
  // chart do, while the result 7 of the field stays. The comment is marked by the initials and its
  // number, and its text follows at the end.
  expect(await page(file)).toBe(
    '<p>[Page header: Wickford &amp; Co]</p><h1>Form</h1><p>☒Urgent ☐Routine</p><p>So [Equation][Chart][Image]</p><p>7[TL1]</p><p>Comment [TL1]</p><p>Six?</p>',
  );
});

test('a letter keeps its lines in their place, its small numbers, its signs and the words in boxes', async () => {
  // A w:bidi of 0 says that the paragraph does not run from right to left, so its alignment has to
  // be kept. A test for the mere presence of the tag would lose it.
  const [center, right] = ['center', 'right'].map((place) => `<w:bidi w:val="0"/><w:jc w:val="${place}"/>`);
  const box = `<w:txbxContent>${paragraph(run('Paid'))}</w:txbxContent>`;
  // The centre comes from the Title style and the right edge from the paragraph itself, so both
  // sources are tried. The first box has an empty fallback, so withBoxes must take the newer form.
  // The last box stands in a plain drawing that has no second form.
  const file = letter(
    paragraph(run('Wickford'), 'Title') +
      paragraph(run('1 May'), '', right) +
      paragraph(
        `${run('5 m')}${run('−2', '<w:vertAlign w:val="superscript"/>')}<w:r><w:br w:type="page"/></w:r>${run('\uf0fe')}<w:r><w:ruby><w:rt>${run('とう')}</w:rt><w:rubyBase>${run('東')}</w:rubyBase></w:ruby></w:r>`,
      ) +
      paragraph(
        `<w:r><mc:AlternateContent><mc:Choice><w:drawing>${box}</w:drawing></mc:Choice><mc:Fallback><w:pict/></mc:Fallback></mc:AlternateContent></w:r>`,
      ) +
      paragraph(`<w:r><w:t>Main Street</w:t><w:cr/><w:t>Peckville</w:t><w:drawing>${box}</w:drawing></w:r>`),
    [],
    {
      'word/styles.xml': `<w:styles ${SPACES}><w:style w:type="paragraph" w:styleId="Title"><w:name w:val="Title"/><w:pPr>${center}</w:pPr></w:style></w:styles>`,
    },
  );
  // The raised −2 turns into small signs, so that 5 m⁻² does not read as 5 m−2. A page break and a
  // carriage return become line breaks. Of the characters with a reading aid only the base 東
  // stays. The words of a box follow the paragraph that held it.
  expect(await page(file)).toBe(
    '<h1 style="text-align:center">Wickford</h1><p style="text-align:right">1 May</p><p>5 m⁻²<br/>☑東</p><p><br/></p><p>Paid</p><p>Main Street<br/>Peckville</p><p>Paid</p>',
  );
});

test('a letter keeps words that run from right to left, also in its notes, and those in ovals and diagrams', async () => {
  const note = `<w:footnote w:id="2">${paragraph(`<w:bdo w:val="rtl">${run('ملاحظة')}</w:bdo>`)}</w:footnote>`;
  const oval = `<w:r><w:pict><v:oval><v:textbox><w:txbxContent>${paragraph(run('Paid'))}</w:txbxContent></v:textbox></v:oval></w:pict></w:r>`;
  // The letter refers to notes 2 and 9, but only 2 exists. The words of the diagram lie in a part
  // of their own, with an empty paragraph between them.
  const file = letter(
    paragraph(
      `<w:dir w:val="rtl">${run('مصباح')}</w:dir><w:r><w:footnoteReference w:id="2"/><w:footnoteReference w:id="9"/></w:r>`,
    ) +
      paragraph(oval) +
      paragraph('<w:r><w:drawing><a:graphic><dgm:relIds r:dm="r2"/></a:graphic></w:drawing></w:r>'),
    [
      ['r1', 'footnotes', 'footnotes.xml'],
      ['r2', 'diagramData', 'diagrams/data1.xml'],
    ],
    {
      'word/diagrams/data1.xml':
        '<dgm:dataModel><a:p><a:t>Draw &amp; build</a:t></a:p><a:p/><a:p><a:t>Sell</a:t></a:p></dgm:dataModel>',
      'word/footnotes.xml': `<w:footnotes ${SPACES}>${note}</w:footnotes>`,
    },
  );
  // Tags become spaces and runs of spaces become one, so this compares words and their order
  // alone. Note 2 is the first in the text and is shown as 1, its words come last, and the
  // reference to note 9 leaves no trace.
  expect((await page(file)).replace(/<.*?>/g, ' ').replace(/\s+/g, ' ')).toBe(
    ' مصباح[1] Paid Draw &amp; build Sell ملاحظة ',
  );
});

test('steps count on after a paragraph between them, and merged cells stay merged, also on the way out', async () => {
  const step = (words: string, list: number) =>
    paragraph(run(words), '', `<w:numPr><w:ilvl w:val="0"/><w:numId w:val="${list}"/></w:numPr>`);
  const level = (format: string) =>
    `<w:lvl w:ilvl="0"><w:start w:val="1"/><w:numFmt w:val="${format}"/><w:lvlText w:val="%1."/></w:lvl>`;
  const cell = (words: string, look = '') => `<w:tc><w:tcPr>${look}</w:tcPr>${paragraph(run(words))}</w:tc>`;
  const row = (...cells: string[]) => `<w:tr>${cells.join('')}</w:tr>`;
  // Lists 1 and 3 share their look, but 3 has an override that starts it at 1 again. The bullet
  // between b and c belongs to list 2 and must not disturb the count of list 1.
  const file = letter(
    [step('a', 1), paragraph(run('Wait.')), step('b', 1), step('•', 2), step('c', 1), step('again', 3)].join('') +
      `<w:tbl>${row(cell('Lamp', '<w:vMerge w:val="restart"/>'), cell('Price', '<w:gridSpan w:val="2"/>'))}${row(cell('', '<w:vMerge/>'), cell('net'), cell('gross'))}</w:tbl>`,
    [['r1', 'numbering', 'numbering.xml']],
    {
      'word/numbering.xml': `<w:numbering ${SPACES}><w:abstractNum w:abstractNumId="0">${level('decimal')}</w:abstractNum><w:abstractNum w:abstractNumId="1">${level('bullet')}</w:abstractNum>
        <w:num w:numId="1"><w:abstractNumId w:val="0"/></w:num><w:num w:numId="2"><w:abstractNumId w:val="1"/></w:num>
        <w:num w:numId="3"><w:abstractNumId w:val="0"/><w:lvlOverride w:ilvl="0"><w:startOverride w:val="1"/></w:lvlOverride></w:num></w:numbering>`,
    },
  );
  // From a border or style attribute on, the rest of the tag is cut away. Attributes such as start
  // and rowspan remain only because they stand before it.
  const shown = (await page(file)).replace(/ (border|style)=.*?(?=>)/g, '').replace(/<\/?p>/g, '');
  // The steps a, b and c are 1, 2 and 3 although other blocks part them, so the second and third
  // list start at 2 and 3. The cell that continues Lamp downwards disappears into its rowspan,
  // which leaves two cells in the second row.
  expect(shown).toBe(
    '<ol><li>a</li></ol>Wait.<ol start="2"><li>b</li></ol><ul><li>•</li></ul><ol start="3"><li>c</li></ol><ol><li>again</li></ol>' +
      '<table><tr><td rowspan="2">Lamp</td><td colspan="2">Price</td></tr><tr><td>net</td><td>gross</td></tr></table>',
  );
});

const numbered = (list: number, level: number) =>
  `<w:numPr><w:ilvl w:val="${level}"/><w:numId w:val="${list}"/></w:numPr>`;
const clause = (words: string, level: number) => paragraph(run(words), '', numbered(1, level));
/**
 * Meant to be handed to map, whose index becomes the level. The order in the list of levels
 * therefore decides how deep each one is.
 */
const level = ([format, text, more = '']: string[], at: number) =>
  `<w:lvl w:ilvl="${at}"><w:start w:val="1"/><w:numFmt w:val="${format}"/>${more}<w:lvlText w:val="${text}"/></w:lvl>`;

test('a list of steps stays one, also where it counts a, b, c', async () => {
  // A restart of 0 means that the letters never begin anew, not even under the next step.
  const levels = [
    ['decimal', '%1.'],
    ['lowerLetter', '%2)', '<w:lvlRestart w:val="0"/>'],
  ];
  const file = letter(
    [clause('Draw', 0), clause('lamp', 1), clause('room', 1), clause('Build', 0), clause('again', 1)].join(''),
    [['r1', 'numbering', 'numbering.xml']],
    {
      'word/numbering.xml': `<w:numbering ${SPACES}><w:abstractNum w:abstractNumId="0">${levels.map(level).join('')}</w:abstractNum><w:num w:numId="1"><w:abstractNumId w:val="0"/></w:num></w:numbering>`,
    },
  );
  // Draw has a and b below it. Build comes next, and its only substep goes on with c, hence the
  // start of 3 in a list of letters.
  expect((await page(file)).replace(/<\/?p>/g, '')).toBe(
    '<ol><li>Draw<ol type="a"><li>lamp</li><li>room</li></ol></li><li>Build<ol start="3" type="a"><li>again</li></ol></li></ol>',
  );
});

test('a contract keeps the numbers of its clauses, and so do headings', async () => {
  // The base may name a style that names this one in turn, as Heading1 and Part do below.
  // Following the bases must come to an end all the same.
  const style = (id: string, base: string, look = '') =>
    `<w:style w:type="paragraph" w:styleId="${id}"><w:name w:val="${id}"/><w:basedOn w:val="${base}"/><w:pPr>${look}</w:pPr></w:style>`;
  const levels = [
    ['decimal', '%1.'],
    ['decimal', '%1.%2'],
    ['lowerRoman', '(%3)'],
    ['upperLetter', '%4 &amp; co'],
    ['bullet', '•'],
  ];
  // Heading1 has no numbering itself and takes it from Part. The empty numbered paragraph has a
  // deleted mark, so it must not count, or Price would be 3.
  const file = letter(
    paragraph(run('Lamps'), 'Heading1') +
      paragraph(run('Rent'), 'Heading1', '<w:jc w:val="center"/>') +
      [clause('Terms', 0), clause('Lamp', 1), clause('lit', 2), clause('unlit', 2), clause('Room', 1)].join('') +
      paragraph('', '', `${numbered(1, 0)}<w:rPr><w:del w:id="1"/></w:rPr>`) +
      [clause('Price', 0), clause('late', 2), clause('Due', 1), clause('us', 3), clause('dot', 4)].join(''),
    [['r1', 'numbering', 'numbering.xml']],
    {
      'word/numbering.xml': `<w:numbering ${SPACES}><w:abstractNum w:abstractNumId="0">${levels.map(level).join('')}</w:abstractNum><w:abstractNum w:abstractNumId="1">${level(['decimal', '%1'], 0)}</w:abstractNum>
        <w:num w:numId="1"><w:abstractNumId w:val="0"/></w:num><w:num w:numId="2"><w:abstractNumId w:val="1"/></w:num></w:numbering>`,
      'word/styles.xml': `<w:styles ${SPACES}>${style('Heading1', 'Part')}${style('Part', 'Heading1', numbered(2, 0))}</w:styles>`,
    },
  );
  // The bar stands for the edge of a paragraph. Under Price the clause late comes two levels
  // deeper, which counts the level between as 1, so Due is 2.2 and not 2.1. The roman numbers
  // begin again with (i). The headings' format has no dot, yet their bare number is shown with
  // one. A bullet has no number to write out, so it stays a list.
  expect((await page(file)).replace(/<\/?p>/g, '|')).toBe(
    '<h1>1. Lamps</h1><h1 style="text-align:center">2. Rent</h1>|1. Terms||1.1 Lamp||(i) lit||(ii) unlit||1.2 Room|' +
      '|2. Price||(i) late||2.2 Due||A &amp; co us|<ul><li>|dot|</li></ul>',
  );
});

/** A workbook of sheets "Fair", "Sums" …, and what stands in its other parts. */
function workbook(sheets: string[], { about = '', after = '', ...parts }: Record<string, string> = {}) {
  // There are two names, so a workbook made here has at most two sheets; a third would be written
  // but not listed.
  const names = ['Fair', 'Sums'].slice(0, sheets.length);
  // The styles are linked even where no such part is given, which is how one test does without
  // them. Entries in parts come last and replace those of the same name.
  return office({
    '[Content_Types].xml': '<Types/>',
    '_rels/.rels': links(['r1', 'officeDocument', 'xl/workbook.xml']),
    'xl/workbook.xml': `<workbook xmlns:r="${OFFICE}/officeDocument/2006/relationships">${about}<sheets>${names.map((name, index) => `<sheet name="${name}" sheetId="${index + 1}" r:id="r${index}"/>`).join('')}</sheets>${after}</workbook>`,
    'xl/_rels/workbook.xml.rels': links(
      ...names.map((_, index): [string, string, string] => [`r${index}`, 'worksheet', `worksheets/${index}.xml`]),
      ['r9', 'styles', 'styles.xml'],
    ),
    ...Object.fromEntries(
      sheets.map((rows, index) => [
        `xl/worksheets/${index}.xml`,
        `<worksheet><sheetData>${rows}</sheetData></worksheet>`,
      ]),
    ),
    ...parts,
  });
}
/**
 * A cell's s is the place in this list and not the format itself: after styles(0, 14, 9), s="1"
 * means format 14.
 */
const styles = (...formats: number[]) =>
  `<styleSheet><cellXfs>${formats.map((id) => `<xf numFmtId="${id}"/>`).join('')}</cellXfs></styleSheet>`;
const cellsIn = async (file: Uint8Array) => {
  const { sheetOrder, sheets } = (await convert(KINDS.sheets, 'Book.xlsx', file)).body as Workbook;
  return sheetOrder.map((id) => sheets[id]);
};

test('a spreadsheet keeps its sheets and formulas, and shows dates and shares as people read them', async () => {
  const [fair, sums] = await cellsIn(
    workbook(
      [
        '<row r="2"><c r="A2" s="1"><v>46387</v></c><c r="AB2" s="2"><v>0.07</v></c></row><row r="3"><c r="A3" s="3"><v>39995</v></c><c r="B3" s="4"><v>0.5</v></c></row>',
        '<row r="1"><c r="A1" s="2"><f>SUM(Fair!A1:A9)</f><v>1</v></c></row>',
      ],
      { 'xl/styles.xml': styles(0, 14, 9, 31, 32) },
    ),
  );
  // Column AB is the 28th, so it has index 27 and the sheet 28 columns. Day 46387 is the last of
  // 2026. Formats 14, 9, 31 and 32 are built in, so the styles give no code for them and the
  // reader has to know them.
  expect([fair?.name, fair?.columnCount, fair?.cellData]).toEqual([
    'Fair',
    28,
    { 1: { 0: { v: '2026-12-31' }, 27: { v: '7%' } }, 2: { 0: { v: '2009-07-01' }, 1: { v: '12:00' } } },
  ]);
  // A formula keeps its pattern beside the shown value, because its result can change and must
  // then look the same.
  expect(sums?.cellData).toEqual({ 0: { 0: { f: '=SUM(Fair!A1:A9)', v: '100%', pattern: '0%' } } });
});

test('money, codes and units keep their look, in numbers that can be reckoned with', async () => {
  const formats = ['[$£-809]#,##0.00', '00000', '0.0" kg"', '[Red]#,##0\\ [$€-407]', 'General'];
  const cells = formats.map((_, at) => `<c r="${'ABCDE'[at]}1" s="${at}"><v>1234.5</v></c>`).join('');
  // Formats of a workbook's own are numbered from 164 on, so 170 and up cannot meet a built-in
  // one. F1 shares the format 00000 with B1 but holds a whole number.
  const [sheet] = await cellsIn(
    workbook([`<row r="1">${cells}<c r="F1" s="1"><v>42</v></c></row>`], {
      'xl/styles.xml': `<styleSheet><numFmts>${formats.map((code, at) => `<numFmt numFmtId="${at + 170}" formatCode="${escapeAttribute(code)}"/>`).join('')}</numFmts><cellXfs>${formats.map((_, at) => `<xf numFmtId="${at + 170}"/>`).join('')}</cellXfs></styleSheet>`,
    }),
  );
  // The currency signs lose their language codes and the colour goes. With 00000 the whole number
  // 42 becomes the text 00042, since its zeros matter, while 1234.5 stays a number with a pattern.
  // General needs no pattern.
  expect(Object.values(sheet?.cellData[0] ?? {})).toEqual([
    { v: 1234.5, pattern: '"£"#,##0.00' },
    { v: 1234.5, pattern: '00000' },
    { v: 1234.5, pattern: '0.0" kg"' },
    { v: 1234.5, pattern: '#,##0\\ "€"' },
    { v: 1234.5 },
    { v: '00042' },
  ]);
});

test('a workbook names its charts in their place, keeps its links and has its comments at the end', async () => {
  // The row closes sheetData and opens it again, to bring the links and the drawing to where they
  // belong in a sheet. The target of the link closes its own quotation mark to add the mode
  // External, which works because links does not escape.
  const [sheet, comments] = await cellsIn(
    workbook(
      [
        '<row r="1"><c r="A1" t="str"><v>Shop</v></c></row></sheetData><hyperlinks><hyperlink ref="A1" r:id="l1"/></hyperlinks><drawing r:id="d1"/><sheetData>',
      ],
      {
        'xl/worksheets/_rels/0.xml.rels': links(
          ['l1', 'hyperlink', 'https://wickford.test/" TargetMode="External'],
          ['d1', 'drawing', '../drawings/1.xml'],
          ['c1', 'comments', '../comments1.xml'],
        ),
        'xl/drawings/1.xml': `<xdr:wsDr xmlns:xdr="${OFFICE}/drawingml/2006/spreadsheetDrawing" xmlns:a="${OFFICE}/drawingml/2006/main"><xdr:oneCellAnchor><xdr:from><xdr:col>0</xdr:col><xdr:colOff>0</xdr:colOff><xdr:row>0</xdr:row><xdr:rowOff>0</xdr:rowOff></xdr:from><xdr:ext cx="1" cy="1"/><xdr:sp><xdr:nvSpPr><xdr:cNvPr id="1" name="Box"/></xdr:nvSpPr><xdr:spPr/><xdr:txBody><a:bodyPr/><a:p><a:r><a:t>Without VAT</a:t></a:r></a:p></xdr:txBody></xdr:sp></xdr:oneCellAnchor></xdr:wsDr>`,
        'xl/comments1.xml':
          '<comments><authors><author>Theo</author></authors><commentList><comment ref="A1" authorId="0"><text><t>=Six?</t></text></comment></commentList></comments>',
      },
    ),
  );
  // The box is anchored at A1, but Shop stands there, so its words go to the next cell. The link
  // turns into a formula and keeps Shop as its value.
  expect(sheet?.cellData[0]).toEqual({
    0: { f: '=HYPERLINK("https://wickford.test/","Shop")', v: 'Shop' },
    1: { v: 'Without VAT' },
  });
  // The comments get a sheet of their own after the others, each with its sheet, cell, author and
  // words. The text =Six? must stay a value and not become a formula.
  expect(comments?.cellData[1]).toEqual({ 0: { v: 'Fair' }, 1: { v: 'A1' }, 2: { v: 'Theo' }, 3: { v: '=Six?' } });
});

test('a list that fills several cells stays one, and each of them shows its part', async () => {
  const [sheet] = await cellsIn(
    workbook([
      '<row r="1"><c r="A1"><f t="array" ref="A1:B1">TRANSPOSE(D1:D2)</f><v>1</v></c><c r="B1"><v>2</v></c></row>',
    ]),
  );
  // Only the first cell has the formula. The second refers to the list that A1 fills and keeps its
  // own value 2 until it is worked out anew.
  expect(sheet?.cellData[0]).toEqual({ 0: { f: '=TRANSPOSE(D1:D2)', v: 1 }, 1: { f: '=@(A1#)', v: 2 } });
});

test('a workbook may call its links as it likes', async () => {
  const parts = unzipSync(workbook(['<row r="1"><c r="A1"><v>7</v></c></row>']));
  // Renames the prefix in its declaration and in r:id, but not in ids such as r0, since no colon
  // or equals sign follows their r. A reader that looks for r:id by its letters would find no
  // sheet.
  const renamed = strFromU8(parts['xl/workbook.xml'] ?? new Uint8Array()).replace(/\br(?=:id|=)/g, 'ns');
  const [sheet] = await cellsIn(zipSync({ ...parts, 'xl/workbook.xml': strToU8(renamed) }));
  expect(sheet?.cellData).toEqual({ 0: { 0: { v: 7 } } });
});

test('a workbook is read as other programs write it, too', async () => {
  // Cells and rows without a reference follow on from the one before: 7 is at A1, and the cell
  // after D1 is E1. In the second row the empty cell still takes up A, which puts 9 at B2.
  const file = workbook(
    ['<row><c><v>7</v></c><c r="D1" s="1"><v>8.5</v></c><c s="2"><v>44925</v></c></row><row><c/><c><v>9</v></c></row>'],
    {
      about: '<workbookPr date1904="true"/>',
      'xl/styles.xml': `<styleSheet><numFmts><numFmt numFmtId="170" formatCode="[$-409]General"/></numFmts><cellXfs><xf numFmtId="0"/><xf numFmtId="170"/><xf numFmtId="14"/></cellXfs></styleSheet>`,
    },
  );
  // Some programs write backslashes in the names of parts, and a sheet in UTF-16 with a byte order
  // mark. The names and the sheet are changed here to look like that.
  const foreign = Object.entries(unzipSync(file)).map(([name, bytes]) => [
    name.replaceAll('/', '\\'),
    name.endsWith('0.xml') ? Buffer.from(`\ufeff${strFromU8(bytes)}`, 'utf16le') : bytes,
  ]);
  const [sheet] = await cellsIn(zipSync(Object.fromEntries(foreign)));
  expect(sheet?.cellData).toEqual({ 0: { 0: { v: 7 }, 3: { v: 8.5 }, 4: { v: '2026-12-31' } }, 1: { 1: { v: 9 } } });
});

test('a workbook that counts from 1904 keeps its dates, hours and seconds', async () => {
  const [sheet] = await cellsIn(
    workbook(
      [
        '<row r="1"><c r="A1" s="1"><v>44925</v></c><c r="B1" s="2"><v>1.5</v></c><c r="C1" s="3"><v>0.25</v></c><c r="D1" s="4"><f>1/384</f><v>0.002604166666</v></c><c r="E1" s="3"><v>0.999988425925926</v></c></row>',
      ],
      { about: '<workbookPr date1904="1"/>', 'xl/styles.xml': styles(0, 14, 46, 20, 45) },
    ),
  );
  // Day 0 lies 1462 days later than usual, so 44925 means 46387, the last day of 2026. A length of
  // 1.5 days is 36 hours and does not wrap at 24. The fraction 1/384 of a day is 225 seconds, or
  // 00:03:45. The last cell's format has no seconds, but its value is one second before midnight,
  // so they are shown.
  expect(sheet?.cellData).toEqual({
    0: {
      0: { v: '2026-12-31' },
      1: { v: '36:00:00' },
      2: { v: '06:00' },
      3: { f: '=1/384', v: '00:03:45', pattern: 'hh:mm:ss' },
      4: { v: '23:59:59' },
    },
  });
});

test('formulas get the cells that names and table columns stand for, and need no sheet of styles', async () => {
  const formulas = [
    'SUM(Prices)*VAT',
    'SUM(Lamps[Price])',
    'Lamps[[#This Row],[Price]]*2',
    'COUNTA(Lamps[[#Headers],[Lamp]:[Price]])',
    'Unknown+Left',
  ];
  const cells = formulas.map((formula, index) => `<c r="${'CDEFG'[index]}2"><f>${formula}</f><v>${index}</v></c>`);
  const name = (called: string, meaning: string) => `<definedName name="${called}">${meaning}</definedName>`;
  // The table covers A1:B4 with a row of totals, so its data are rows 2 and 3. The second sheet
  // asks for the same column in small letters and from outside the table's sheet.
  const [fair, sums] = await cellsIn(
    workbook([`<row r="2">${cells.join('')}</row>`, '<row r="2"><c r="A2"><f>SUM(Lamps[price])</f></c></row>'], {
      after: `<definedNames>${name('Prices', 'Fair!$B$2:$B$3')}${name('VAT', '0.2')}${name('Left', 'Fair!XFD1')}</definedNames>`,
      'xl/worksheets/_rels/0.xml.rels': links(['t1', 'table', '../tables/1.xml']),
      'xl/tables/1.xml':
        '<table name="Lamps" displayName="Lamps" ref="A1:B4" totalsRowCount="1"><tableColumns><tableColumn name="Lamp"/><tableColumn name="Price"/></tableColumns></table>',
    }),
  );
  // The value of VAT gets brackets, so that it stays one operand wherever it is put. A name's
  // relative cell counts from A1: for G2, six columns on from XFD wraps around to F, and one row
  // on from 1 is 2, which gives F2. The unknown name stays as it was.
  expect(Object.values(fair?.cellData[1] ?? {})).toEqual([
    { f: '=SUM(Fair!$B$2:$B$3)*(0.2)', v: 0 },
    { f: '=SUM($B$2:$B$3)', v: 1 },
    { f: '=$B2*2', v: 2 },
    { f: '=COUNTA($A$1:$B$1)', v: 3 },
    { f: '=Unknown+Fair!F2', v: 4 },
  ]);
  // From another sheet the same column needs the sheet's name in front. The cell came without a
  // value, so none is made up.
  expect(sums?.cellData).toEqual({ 1: { 0: { f: '=SUM(Fair!$B$2:$B$3)' } } });
});

test('a column in a formula means the cell in its row, unless a list is meant', async () => {
  // Price covers B2:B9. These cases differ in where a range stands: in a calculation, as an
  // argument that takes one value or a list, in an array formula, and in a function that is not
  // known.
  const formulas: [text: string, kind?: string][] = [
    ['ROUND(Price*C:C,2)+SUM(Price)'],
    ['VLOOKUP(Price,$C$1:$D$9,2,0)'],
    ['IF($D$1:$D$1&gt;1,B1:C9,"(")'],
    ['Price*2', 't="array" ref="E5"'],
    ['addUp(B1:B4)'],
  ];
  const cells = formulas.map(([text, kind = ''], at) => `<c r="E${at + 2}"><f ${kind}>${text}</f><v>1</v></c>`);
  const [sheet] = await cellsIn(
    workbook([cells.map((cell, at) => `<row r="${at + 2}">${cell}</row>`).join('')], {
      after: '<definedNames><definedName name="Price">Fair!$B$2:$B$9</definedName></definedNames>',
    }),
  );
  // An @ marks a range that stands for the cell in its own row. SUM and the table of VLOOKUP take
  // whole lists and get none, nor does the array formula. A range of one cell or of several
  // columns is left alone, the bracket within quotation marks must not count as one, and the
  // arguments of the unknown addUp stay untouched.
  expect(Object.values(sheet?.cellData ?? {}).map((row) => row[4]?.f)).toEqual([
    '=ROUND(@Fair!$B$2:$B$9*@C:C,2)+SUM(Fair!$B$2:$B$9)',
    '=VLOOKUP(@Fair!$B$2:$B$9,$C$1:$D$9,2,0)',
    '=IF($D$1:$D$1>1,B1:C9,"(")',
    '=Fair!$B$2:$B$9*2',
    '=addUp(B1:B4)',
  ]);
});

// A file's own values decide how the doubtful ones are read. With 1.234,56 in the German file,
// 1.000 is a thousand, while in the unclear one it is 1. As 12/31 can only be month first,
// 01/02/2027 is 2 January in the American file; with nothing to decide it, the date stays text.
// Leading zeros and very long numbers stay text too, since a number would lose digits. Blank lines
// keep their rows, but the sep= line takes none.
test.each([
  [
    'a.csv',
    text('Lamp,Price\n007,1.5\n'),
    { 0: { 0: { v: 'Lamp' }, 1: { v: 'Price' } }, 1: { 0: { v: '007' }, 1: { v: 1.5 } } },
  ],
  ['b.csv', text('1,5;2\n\n\n3;4\n'), { 0: { 0: { v: 1.5 }, 1: { v: 2 } }, 3: { 0: { v: 3 }, 1: { v: 4 } } }],
  ['c.tsv', text('a,b\tc\n'), { 0: { 0: { v: 'a,b' }, 1: { v: 'c' } } }],
  [
    'german.csv',
    text('sep=;\n31.12.2026;1.234,56;1.000\n\n01.02.2027;-89,90 €;12,5 %\n01067;732 829 320;=SUM(C1:C3)'),
    {
      0: { 0: { v: '2026-12-31' }, 1: { v: '1,234.56' }, 2: { v: '1,000' } },
      2: { 0: { v: '2027-02-01' }, 1: { v: '-€89.90' }, 2: { v: '12.5%' } },
      3: { 0: { v: '01067' }, 1: { v: '732 829 320' }, 2: { f: '=SUM(C1:C3)' } },
    },
  ],
  [
    'american.csv',
    text(`12/31/2026,"$1,234.56",'=not\n01/02/2027,(89.90),12345678901234567890\n`),
    {
      0: { 0: { v: '2026-12-31' }, 1: { v: '$1,234.56' }, 2: { v: '=not' } },
      1: { 0: { v: '2027-01-02' }, 1: { v: -89.9 }, 2: { v: '12345678901234567890' } },
    },
  ],
  ['unclear.csv', text('01/02/2027,1.000,====1\n'), { 0: { 0: { v: '01/02/2027' }, 1: { v: 1 }, 2: { v: '====1' } } }],
  ['d.csv', Buffer.from('M\xfcll \x80 5 \x96 \x93a\x94', 'latin1'), { 0: { 0: { v: 'Müll € 5 – “a”' } } }],
])('%s becomes a table', async (name, bytes, cells) => {
  // The one sheet of a text file has the id sheet-1, and the comparison covers all of its cells.
  const { sheets } = (await convert(KINDS.sheets, name, bytes)).body as Workbook;
  expect(sheets['sheet-1']?.cellData).toEqual(cells);
});

test('markdown keeps its looks, and what would run, or cannot be shown, is text', () => {
  const { content } = richDocFromMarkdown(
    'A *b*\nc\n\n- d\n\n<script>x</script> [e](javascript:f) ![g](h.png)',
  ) as RichDoc;
  // The line break before c is a space, as Markdown has it. The script and the javascript link
  // come out as the very text that was typed, so nothing in them can run, and the picture leaves
  // its description in brackets.
  expect(content).toEqual([
    {
      type: 'paragraph',
      content: [
        { type: 'text', text: 'A ' },
        { type: 'text', text: 'b', marks: [{ type: 'italic' }] },
        { type: 'text', text: ' c' },
      ],
    },
    {
      type: 'bulletList',
      content: [{ type: 'listItem', content: [{ type: 'paragraph', content: [{ type: 'text', text: 'd' }] }] }],
    },
    {
      type: 'paragraph',
      content: [
        { type: 'text', text: '<script>x</script> [e](javascript:f) ' },
        { type: 'text', text: '[g]' },
      ],
    },
  ]);
});

test('markdown keeps headings that are written as tags, and the numbers of its steps, but no comments', () => {
  // The first comment has a blank line within it, which would end a paragraph, and must still go
  // as a whole. The kbd tag is never closed, and the bullet follows the second step with no blank
  // line between.
  const text =
    '<h1 align="center">Lamps</h1>\n\n<!-- not\n\nyet -->\n\n1. a\n\nWait. <!-- no --><kbd>x\n\n2. b\n- c\n\n`<!-- -->`';
  // The open kbd ends with its paragraph. Step b keeps its number 2 after the paragraph between.
  // Within backticks a comment is code and is shown.
  expect(richDocToHtml(richDocFromMarkdown(text))).toBe(
    '<h1 style="text-align:center">Lamps</h1><ol><li><p>a</p></li></ol><p>Wait. <code>x</code></p>' +
      '<ol start="2"><li><p>b</p></li></ol><ul><li><p>c</p></li></ul><p><code>&lt;!-- --&gt;</code></p>',
  );
});

// The words need only be part of the message, so some cases give just its telling sentence. What
// is inside counts as well as the ending: a letter named .xlsx unzips well but has no sheets. The
// 256 commas put the 7 into column 257, which is IW, one past the last column IV. The grown file
// is small when zipped, so its unpacked size of 70 million characters has to be what is measured.
test.each([
  ['old.doc', KINDS.docs, text('x'), 'Files like “old.doc” cannot be opened here. Save it as .docx and try again.'],
  ['old.ppt', KINDS.slides, text('x'), '“old.ppt” cannot be read. It may be damaged.'],
  [
    'sealed.xlsx',
    KINDS.sheets,
    Buffer.from('\u11d0EncryptedPackage', 'utf16le'),
    'This file has a password. Save it without one and try again.',
  ],
  [
    'sealed.odp',
    KINDS.slides,
    office({ 'META-INF/manifest.xml': '<manifest:encryption-data/>' }),
    'This file has a password.',
  ],
  ['letter.xlsx', KINDS.sheets, letter(''), 'There are no sheets in this file.'],
  ['russian.csv', KINDS.sheets, Buffer.from('cbe0ecefe02c3132', 'hex'), 'Save it as UTF-8 and try again.'],
  ['picture.csv', KINDS.sheets, text('PNG\0'), '“picture.csv” cannot be read. It may be damaged.'],
  ['wide.csv', KINDS.sheets, text(`${','.repeat(256)}7`), '“Sheet1” goes on to cell IW1, and sheets end at IV10000.'],
  ['torn.docx', KINDS.docs, text('PK'), '“torn.docx” cannot be read. It may be damaged.'],
  ['grown.odp', KINDS.slides, office({ 'content.xml': 'x'.repeat(7e7) }), 'This file is too large to open here.'],
  ['entity.odp', KINDS.slides, office({ 'content.xml': '<!DOCTYPE x>' }), 'This file cannot be opened here.'],
])('%s is refused in words', (name, kind, bytes, words) => expect(convert(kind, name, bytes)).rejects.toThrow(words));
