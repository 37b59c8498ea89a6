import type { Base64 } from "../page/packing";

export const base64: Base64 = {
  encode: ({ buffer, byteOffset, byteLength }) =>
    Buffer.from(buffer, byteOffset, byteLength).toString("base64"),
  // A plain byte array, as a message between processes brings it.
  decode: (text) => new Uint8Array(Buffer.from(text, "base64")),
};
