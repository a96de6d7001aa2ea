type Load = (path: string) => Promise<void>;

// Code that several modules share loads with the first of them. The page says where it is: see scripts/page.ts.
const bundler = globalThis as { __loadBundleAsync?: Load };
const load = bundler.__loadBundleAsync;
const shared = document.querySelector<HTMLMetaElement>('meta[name="shared-code"]')?.content;
if (load && shared)
  bundler.__loadBundleAsync = async (path) => {
    await Promise.all([load(shared), load(path)]);
  };
