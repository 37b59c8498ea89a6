/**
 * Byte arrays that are too large for a message. The message only numbers them, and whoever gets it fetches each in
 * pieces, one after the other. So nothing piles up on the way, neither side is held up for long, and a piece that is
 * lost with its connection is simply sent again. Both sides use this module.
 */

/** From this size on the way by text costs more. */
export const LARGE_BYTES = 256 * 1024;

const PIECE_BYTES = 1 << 20;

/** Before each piece: the number of its array, the length of the whole and where the piece belongs. */
const HEADER_BYTES = 12;

/** The way to the other side. */
export interface Carrier {
  /** Asks for the piece that begins there. All that is before it has arrived. */
  want(number: number, from: number): void;
  deliver(piece: Uint8Array<ArrayBuffer>): void;
}

export interface ByteTransfer {
  /** Answers the number under which the other side can fetch the bytes; until then they must stay as they are. */
  offer(bytes: Uint8Array): number;
  /** Settles with an array of the other side once it is here whole. */
  fetch(number: number): Promise<Uint8Array>;
  /** The other side asks for a piece. */
  wanted(number: number, from: number): void;
  accept(piece: ArrayBuffer): void;
  /** What was delivered last may be lost. */
  deliverAgain(): void;
  /** The other side has gone. */
  cancel(): void;
}

interface Arriving {
  bytes: Uint8Array | null;
  /** So much of it is here. */
  length: number;
  resolve(bytes: Uint8Array): void;
  reject(error: Error): void;
}

export const createByteTransfer = ({ want, deliver }: Carrier): ByteTransfer => {
  /** With the beginning of the piece that is on its way. */
  const offered = new Map<number, { readonly bytes: Uint8Array; from: number | null }>();
  const arriving = new Map<number, Arriving>();
  // A connection may still know the arrays of the document before this one.
  let [lastNumber = 0] = crypto.getRandomValues(new Uint32Array(1));

  const deliverPiece = (number: number, bytes: Uint8Array, from: number) => {
    const part = bytes.subarray(from, from + PIECE_BYTES);
    const piece = new Uint8Array(HEADER_BYTES + part.length);
    new Uint32Array(piece.buffer, 0, 3).set([number, bytes.length, from]);
    piece.set(part, HEADER_BYTES);
    deliver(piece);
  };

  return {
    offer(bytes) {
      lastNumber = (lastNumber + 1) >>> 0;
      offered.set(lastNumber, { bytes, from: null });
      return lastNumber;
    },
    fetch: (number) =>
      new Promise((resolve, reject) => {
        arriving.set(number, { bytes: null, length: 0, resolve, reject });
        want(number, 0);
      }),
    wanted(number, from) {
      const array = offered.get(number);
      if (!array) return;
      array.from = from;
      if (from < array.bytes.length) deliverPiece(number, array.bytes, from);
      else offered.delete(number);
    },
    accept(piece) {
      const [number = 0, length = 0, from = 0] = new Uint32Array(piece, 0, 3);
      const array = arriving.get(number);
      // One that was sent again may come twice.
      if (!array || from !== array.length) return;
      const part = new Uint8Array(piece, HEADER_BYTES);
      array.bytes ??= new Uint8Array(length);
      array.bytes.set(part, from);
      array.length += part.length;
      want(number, array.length);
      if (array.length < length) return;
      arriving.delete(number);
      array.resolve(array.bytes);
    },
    deliverAgain() {
      for (const [number, { bytes, from }] of offered) if (from !== null) deliverPiece(number, bytes, from);
    },
    cancel() {
      for (const { reject } of arriving.values()) reject(new Error("The document has gone"));
      arriving.clear();
      offered.clear();
    },
  };
};
