import { request as openRequest } from "node:http";
import { Readable } from "node:stream";
import type { Session } from "electron";
import type { DesktopConfig } from "../../startup/desktop-config";
import { isStorageUrl } from "./storage-url";

/** The same request to another origin, which still sees the host that was meant. */
const ask = (origin: string, { url, method, headers, signal }: Request): Promise<Response> =>
  new Promise((resolve, reject) => {
    const { host, pathname, search } = new URL(url);
    const options = {
      method,
      path: pathname + search,
      headers: { ...Object.fromEntries(headers), host },
      signal,
    };
    const outgoing = openRequest(origin, options, (answer) => {
      const body = method === "HEAD" ? null : (Readable.toWeb(answer) as ReadableStream);
      resolve(
        new Response(body, { status: answer.statusCode, headers: answer.headers as Record<string, string> }),
      );
    });
    outgoing.on("error", reject);
    outgoing.end();
  });

/**
 * In development the local service also stands in for the object storage. Recordings keep their addresses; only the
 * connection goes elsewhere.
 */
export const serveStorageLocally = (partition: Session, { releaseChannel, apiUrl }: DesktopConfig): void => {
  const { protocol, origin } = new URL(apiUrl);
  if (releaseChannel !== "development" || protocol !== "http:") return;
  partition.protocol.handle("https", (request) =>
    isStorageUrl(request.url)
      ? ask(origin, request)
      : partition.fetch(request, { bypassCustomProtocolHandlers: true }),
  );
};
