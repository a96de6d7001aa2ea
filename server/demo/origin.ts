/** Where the local server is, for links in what people find there at first. */
export const ORIGIN = `http://localhost:${process.env.PORT ?? 4000}`;
