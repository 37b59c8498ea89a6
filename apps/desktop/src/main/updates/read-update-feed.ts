import { Readable } from "node:stream";
import type { ReadableStream } from "node:stream/web";
import { net } from "electron";
import { readBody } from "../responses";

export const UPDATE_FEED_MAX_BYTES = 64 * 1024;

export type ReadFeed = (url: string, signal: AbortSignal) => Promise<unknown>;

/** Reads one small document from exactly this address; rejects for whatever else comes. */
export const readUpdateFeed: ReadFeed = async (url, signal) => {
  const response = await net.fetch(url, {
    signal,
    redirect: "error",
    credentials: "omit",
    cache: "no-store",
  });
  if (!response.ok || !response.body) throw new Error(`The update feed answered ${response.status}`);
  const body = Readable.fromWeb(response.body as ReadableStream);
  try {
    const bytes = await readBody(body, UPDATE_FEED_MAX_BYTES);
    return JSON.parse(new TextDecoder("utf-8", { fatal: true }).decode(bytes));
  } finally {
    // Ends the download of what is too large.
    body.destroy();
  }
};
