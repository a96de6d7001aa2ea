import type * as Phone from './printing';

/** The width of the page, in pixels: that of the paper between its margins. */
const WIDTH = { upright: 703, wide: 1032 };

/** Opens the print dialog for this page alone. */
export const printPage: typeof Phone.printPage = (name, html, isWide) => {
  const frame = document.createElement('iframe');
  frame.setAttribute('sandbox', 'allow-same-origin allow-modals'); // Scripts are not allowed in the frame.
  const width = isWide ? WIDTH.wide : WIDTH.upright;
  frame.style.cssText = `position:fixed;left:-9999px;border:0;height:100px;width:${width}px`;
  frame.srcdoc = html;
  return new Promise((resolve, reject) => {
    frame.onload = () => {
      const page = frame.contentWindow;
      if (!page) return reject(new Error());
      const { body } = page.document;
      body.style.zoom = String(Math.min(1, width / body.scrollWidth)); // Wide tables shrink until they fit.
      const { title } = document;
      page.onafterprint = () => {
        document.title = title;
        frame.remove();
      };
      document.title = name.replace(/\.pdf$/, ''); // The dialog names the file after the title.
      page.print();
      resolve(null);
    };
    document.body.append(frame);
  });
};
