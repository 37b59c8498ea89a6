import { net } from "electron";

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
  const parts: Uint8Array[] = [];
  let size = 0;
  for await (const part of response.body) {
    size += part.byteLength;
    // Leaving the loop also ends the download.
    if (size > UPDATE_FEED_MAX_BYTES) throw new Error("The update feed is too large");
    parts.push(part);
  }
  return JSON.parse(new TextDecoder("utf-8", { fatal: true }).decode(Buffer.concat(parts)));
};
