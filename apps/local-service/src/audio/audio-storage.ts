import { randomBytes } from "node:crypto";
import { STORAGE_DOMAIN } from "@rurove/desktop-contract/settings";
import type { Hono } from "hono";
import { notFound } from "../server/refusal";
import type { Env } from "../service";
import { fromNow, isPast, MINUTE } from "../store/clock";
import type { Sound } from "./sound";

const HOST = `rurove-recordings.s3.ap-northeast-1.${STORAGE_DOMAIN}`;
const LIFETIME_MS = 10 * MINUTE;
const CHUNK_BYTES = 256 * 1024;

interface StoredFile {
  type: string;
  /** Of a download. */
  filename?: string;
  file: Sound;
}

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

const stream = (file: Sound, { from, to }: Range): ReadableStream<Uint8Array> => {
  let at = from;
  return new ReadableStream({
    async pull(controller) {
      const end = Math.min(to, at + CHUNK_BYTES);
      if (end > at) controller.enqueue(await file.read(at, end));
      at = end;
      if (at >= to) controller.close();
    },
  });
};

export type AudioStorage = ReturnType<typeof createAudioStorage>;

/**
 * The object storage that recorded audio is fetched from, by signed addresses on a host of its own. The application's
 * shell sends requests for that host here.
 */
export function createAudioStorage() {
  const files = new Map<string, StoredFile & { expires_at: string }>();

  return {
    grant(file: StoredFile) {
      for (const [key, { expires_at }] of files) if (isPast(expires_at)) files.delete(key);
      const key = randomBytes(24).toString("base64url");
      const expires_at = fromNow(LIFETIME_MS);
      files.set(key, { ...file, expires_at });
      return { url: `https://${HOST}/${key}`, expires_at };
    },

    serve(web: Hono<Env>): void {
      web.get("/:key", async (c, next) => {
        if (c.req.header("host") !== HOST) return next();
        const key = c.req.param("key");
        const stored = files.get(key);
        if (!stored || isPast(stored.expires_at)) throw notFound();

        const { file, type, filename } = stored;
        const etag = `"${key}"`;
        const ifRange = c.req.header("if-range");
        const range = ifRange && ifRange !== etag ? null : readRange(c.req.header("range"), file.length);
        const headers: Record<string, string> = { "content-type": type, "accept-ranges": "bytes", etag };
        if (filename) headers["content-disposition"] = `attachment; filename="${filename}"`;
        if (range && range.from >= Math.min(range.to, file.length)) {
          return c.body(null, 416, { "content-range": `bytes */${file.length}` });
        }
        const { from, to } = range ?? { from: 0, to: file.length };
        headers["content-length"] = String(to - from);
        if (range) headers["content-range"] = `bytes ${from}-${to - 1}/${file.length}`;
        return c.body(stream(file, { from, to }), range ? 206 : 200, headers);
      });
    },
  };
}
