/** Areas of which the server lacks routes that the client can ask for. A line goes when its area is complete; none comes back. */
// biome-ignore format: each area has a line of its own.
export const UNBUILT: string[] = [
  'relay',
];
