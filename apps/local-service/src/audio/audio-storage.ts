import type { HttpBindings } from "@hono/node-server";
import { STORAGE_DOMAIN } from "@rurove/desktop-contract/settings";
import type { Hono } from "hono";
import { createTickets } from "../server/create-tickets";
import { found } from "../server/refusal";
import { MINUTE } from "../store/clock";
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
  const files = createTickets<StoredFile>(LIFETIME_MS);

  return {
    grant(file: StoredFile) {
      const { ticket, expires_at } = files.give(file);
      return { url: `https://${HOST}/${ticket}`, expires_at };
    },

    serve<Env extends { Bindings: HttpBindings }>(web: Hono<Env>): void {
      web.get("/:key", async (c, next) => {
        if (c.req.header("host") !== HOST) return next();
        const key = c.req.param("key");
        const { file, type, filename } = found(files.find(key));
        const headers = filename && { "content-disposition": `attachment; filename="${filename}"` };
        return soundAnswer(c, { file, type, etag: `"${key}"`, headers: headers || {} });
      });
    },
  };
}
