/**
 * Byte arrays that are too large for a message travel beside it: in pieces, over a connection of their own. The
 * message names them by number. Both ends of the connection use this module.
 */

/** From this size on the way by text costs more than the connection. */
export const LARGE_BYTES = 256 * 1024;

const PIECE_BYTES = 1 << 20;

/** Before each piece: the number of its array, the length of the whole and where the piece belongs. */
const HEADER_BYTES = 12;

export interface ByteTransfer {
  /** Answers the number under which the other side finds the bytes. */
  send(bytes: Uint8Array): number;
  /** A piece has come. */
  accept(piece: ArrayBuffer): void;
  /** Settles with an array once it has come whole. */
  arrival(number: number): Promise<Uint8Array>;
  /** The other side has gone; what has not arrived never will. */
  cancel(): void;
}

interface Arriving {
  readonly whole: Promise<Uint8Array>;
  readonly settle: { resolve(bytes: Uint8Array): void; reject(error: Error): void };
  bytes: Uint8Array | null;
  missing: number;
}

const expect = (): Arriving => {
  let settle = {} as Arriving["settle"];
  const whole = new Promise<Uint8Array>((resolve, reject) => {
    settle = { resolve, reject };
  });
  // Nobody may be waiting when the other side goes.
  whole.catch(() => {});
  return { whole, settle, bytes: null, missing: 0 };
};

/**
 * With `waitForRoom` a long array is not put into the connection at once, which would hold up the document and all of
 * its memory; what is sent must stay as it is until it has gone. It answers false when the connection has gone, and
 * null when there is room.
 */
export const createByteTransfer = (
  dispatch: (piece: Uint8Array<ArrayBuffer>) => void,
  waitForRoom: () => Promise<boolean> | null = () => null,
): ByteTransfer => {
  const arriving = new Map<number, Arriving>();
  // A new document starts anew, while the last one's arrays may still be known.
  let [lastNumber = 0] = crypto.getRandomValues(new Uint32Array(1));

  const find = (number: number): Arriving => {
    const known = arriving.get(number) ?? expect();
    arriving.set(number, known);
    return known;
  };

  const sendFrom = (start: number, bytes: Uint8Array, number: number): void => {
    for (let offset = start; offset < bytes.length; offset += PIECE_BYTES) {
      const room = waitForRoom();
      if (room) {
        room.then((isOpen) => isOpen && sendFrom(offset, bytes, number));
        return;
      }
      const part = bytes.subarray(offset, offset + PIECE_BYTES);
      const piece = new Uint8Array(HEADER_BYTES + part.length);
      new Uint32Array(piece.buffer, 0, 3).set([number, bytes.length, offset]);
      piece.set(part, HEADER_BYTES);
      dispatch(piece);
    }
  };

  return {
    send(bytes) {
      lastNumber = (lastNumber + 1) >>> 0;
      sendFrom(0, bytes, lastNumber);
      return lastNumber;
    },
    accept(piece) {
      const [number = 0, length = 0, offset = 0] = new Uint32Array(piece, 0, 3);
      const part = new Uint8Array(piece, HEADER_BYTES);
      const array = find(number);
      if (!array.bytes) {
        array.bytes = new Uint8Array(length);
        array.missing = length;
      }
      array.bytes.set(part, offset);
      array.missing -= part.length;
      if (array.missing === 0) array.settle.resolve(array.bytes);
    },
    async arrival(number) {
      const bytes = await find(number).whole;
      arriving.delete(number);
      return bytes;
    },
    cancel() {
      for (const { settle } of arriving.values()) settle.reject(new Error("The connection was lost"));
      arriving.clear();
    },
  };
};
