/** Areas of which the server lacks routes that the client can ask for. A line goes when its area is complete; none comes back. */
export const UNBUILT: string[] = ['support'];
