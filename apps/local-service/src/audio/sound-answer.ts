import type { HttpBindings } from "@hono/node-server";
import type { Context } from "hono";
import type { Sound } from "./sound";

const CHUNK_BYTES = 256 * 1024;

interface Range {
  from: number;
  to: number;
}

/** `bytes=from-to`, `bytes=from-` or `bytes=-last`; null for anything that can't be answered in part. */
function readRange(header: string | undefined, length: number): Range | null {
  const [, from, to] = /^bytes=(\d*)-(\d*)$/.exec(header ?? "") ?? [];
  if (from === undefined || to === undefined || (!from && !to)) return null;
  if (!from) return { from: Math.max(0, length - Number(to)), to: length };
  return { from: Number(from), to: to ? Math.min(length, Number(to) + 1) : length };
}

const stream = (file: Sound, { from, to }: Range, goOn: () => boolean): ReadableStream<Uint8Array> => {
  let at = from;
  return new ReadableStream({
    async pull(controller) {
      if (!goOn()) return controller.close();
      const end = Math.min(to, at + CHUNK_BYTES);
      if (end > at) controller.enqueue(await file.read(at, end));
      at = end;
      if (at >= to) controller.close();
    },
  });
};

interface SoundAnswer {
  file: Sound;
  type: string;
  /** Says whether a part asked for later is still of the same file. */
  etag: string;
  headers?: Record<string, string>;
  /** Asked again and again while somebody listens. */
  mayGoOn?: () => boolean;
}

/** A sound file, or the part of it that the player asks for. */
export function soundAnswer<Env extends { Bindings: HttpBindings }>(
  c: Context<Env>,
  { file, type, etag, headers: more, mayGoOn = () => true }: SoundAnswer,
): Response {
  const ifRange = c.req.header("if-range");
  const range = ifRange && ifRange !== etag ? null : readRange(c.req.header("range"), file.length);
  const headers: Record<string, string> = { "content-type": type, "accept-ranges": "bytes", etag, ...more };
  if (range && range.from >= Math.min(range.to, file.length)) {
    return c.body(null, 416, { "content-range": `bytes */${file.length}` });
  }
  const { from, to } = range ?? { from: 0, to: file.length };
  headers["content-length"] = String(to - from);
  if (range) headers["content-range"] = `bytes ${from}-${to - 1}/${file.length}`;
  const goOn = () => {
    if (mayGoOn()) return true;
    // Breaking off is the one way to tell that this isn't the file's end.
    c.env.outgoing.destroy();
    return false;
  };
  return c.body(stream(file, { from, to }, goOn), range ? 206 : 200, headers);
}
