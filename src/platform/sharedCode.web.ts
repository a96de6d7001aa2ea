type Load = (path: string) => Promise<void>;

/** Whether the server has this script no longer. Without an answer, it is taken to be there. */
const isGone = (path: string) =>
  fetch(path, { method: 'HEAD' }).then(
    ({ status }) => status === 404 || status === 501,
    () => false,
  );

// Code that several modules share loads with the first of them. The page says where it is: see scripts/page.ts.
const bundler = globalThis as { __loadBundleAsync?: Load };
const load = bundler.__loadBundleAsync;
const shared = document.querySelector<HTMLMetaElement>('meta[name="shared-code"]')?.content;
let isOutdated = false;
if (load && shared)
  bundler.__loadBundleAsync = async (path) => {
    // The app has been updated since this page was opened. Whoever tries again gets the new one.
    if (isOutdated) location.reload();
    try {
      await Promise.all([load(shared), load(path)]);
    } catch (failure) {
      isOutdated = await isGone(path);
      throw failure;
    }
  };
