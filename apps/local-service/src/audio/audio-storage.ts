import { randomBytes } from "node:crypto";
import { STORAGE_DOMAIN } from "@rurove/desktop-contract/settings";
import type { Hono } from "hono";
import { notFound } from "../server/refusal";
import type { Env } from "../service";
import { fromNow, isPast, MINUTE } from "../store/clock";
import type { Sound } from "./sound";
import { soundAnswer } from "./sound-answer";

const HOST = `rurove-recordings.s3.ap-northeast-1.${STORAGE_DOMAIN}`;
const LIFETIME_MS = 10 * MINUTE;

interface StoredFile {
  type: string;
  /** Of a download. */
  filename?: string;
  file: Sound;
}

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
        const headers = filename && { "content-disposition": `attachment; filename="${filename}"` };
        return soundAnswer(c, { file, type, etag: `"${key}"`, headers: headers || {} });
      });
    },
  };
}
