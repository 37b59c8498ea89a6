/** First bytes of the kinds of files that sound comes in, with their place. */
const SIGNATURES: [number, string][] = [
  [0, "RIFF"],
  [0, "OggS"],
  [0, "fLaC"],
  [0, "ID3"],
  [0, "FORM"],
  [0, "#!AMR"],
  [4, "ftyp"],
  [0, "\x1a\x45\xdf\xa3"],
  [0, "\x30\x26\xb2\x75"],
];

/** MPEG audio frames without a header of the whole file begin with eleven set bits. */
const isFrame = (bytes: Buffer) => bytes[0] === 0xff && ((bytes[1] ?? 0) & 0xe0) === 0xe0;

const WAV_HEADER = 44;
const QUIET = 200;
/** Compressed speech as phones and browsers record it. */
const USUAL_BYTES_PER_MS = 16;

export interface Media {
  durationMs: number;
  hasSound: boolean;
}

/** Length and presence of sound; exact for plain WAV, a guess from the size for everything compressed. */
export function readMedia(bytes: Buffer): Media | null {
  const known = SIGNATURES.some(([at, mark]) => bytes.toString("latin1", at, at + mark.length) === mark);
  if (!known && !isFrame(bytes)) return null;
  if (bytes.toString("latin1", 0, 4) !== "RIFF") {
    return { durationMs: Math.round(bytes.length / USUAL_BYTES_PER_MS), hasSound: true };
  }
  if (bytes.length <= WAV_HEADER) return null;
  const bytesPerMs = bytes.readUInt32LE(28) / 1000;
  const isPlain = bytes.readUInt16LE(34) === 16;
  let hasSound = !isPlain;
  for (let at = WAV_HEADER; at + 1 < bytes.length && !hasSound; at += 2) {
    hasSound = Math.abs(bytes.readInt16LE(at)) > QUIET;
  }
  return { durationMs: Math.round((bytes.length - WAV_HEADER) / (bytesPerMs || 32)), hasSound };
}
