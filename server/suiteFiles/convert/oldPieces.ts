/** A presentation of before 2007 is made of pieces, and some of them hold others. */
export type Piece = { kind: number; which: number; holdsOthers: boolean; data: Buffer };

export function pieceAt(data: Buffer, at: number): Piece & { end: number } {
  const [head, kind, end] = [data.readUInt16LE(at), data.readUInt16LE(at + 2), at + 8 + data.readUInt32LE(at + 4)];
  return { kind, which: head >> 4, holdsOthers: head % 16 === 15, data: data.subarray(at + 8, end), end };
}

export function piecesIn(data: Buffer): Piece[] {
  const pieces: Piece[] = [];
  for (let at = 0; at + 8 <= data.length; ) {
    const piece = pieceAt(data, at);
    pieces.push(piece);
    at = piece.end;
  }
  return pieces;
}

/** The outermost pieces of a kind, in their order. */
export const find = (data: Buffer, wanted: number): Piece[] =>
  piecesIn(data).flatMap((piece) =>
    piece.kind === wanted ? piece : piece.holdsOthers ? find(piece.data, wanted) : [],
  );
