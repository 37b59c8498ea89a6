import type { Protocol } from "devtools-protocol";
import type * as Electron from "electron";
import {
  FIRST_ADDRESS,
  fromBrowser,
  isForPages,
  isStream,
  PAGE_ORIGIN,
  streamPolicy,
  toStream,
} from "../browser/address";
import type { DevtoolsSession } from "../browser/devtools";
import { streamingSchemes } from "../schemes/streaming-schemes";
import type { BrowsingSession } from "../session/browsing-session";
import { valuesOf } from "../session/headers";
import { admitSource, connectSources } from "./connect-policy";

type Paused = Protocol.Fetch.RequestPausedEvent;
type Details = Omit<Electron.OnBeforeRequestListenerDetails, "uploadData">;
type ResourceType = Details["resourceType"];

const POLICY = "content-security-policy";

/** The browser's own viewer for PDFs. Older ones fetch its style sheet as if the page had asked for it. */
const PDF_VIEWER = "chrome-extension://mhjfbmdgcfjbbpaeojofohoefgiehjai/";

/** Large media go to the page piece by piece, because an intercepted answer cannot stream. */
const PIECE_BYTES = 1 << 20;

const RESOURCE_TYPES: Partial<Record<Protocol.Network.ResourceType, ResourceType>> = {
  Stylesheet: "stylesheet",
  Script: "script",
  Image: "image",
  Font: "font",
  Media: "media",
  XHR: "xhr",
  Fetch: "xhr",
};

export interface PageRequests {
  readonly page: DevtoolsSession;
  readonly session: BrowsingSession;
  /** A document must not begin before everything is in place that runs in it. */
  readonly prepared: Promise<unknown>;
  /** What the request hooks learn about the page that asks. */
  readonly origin: (frameId: string) => Pick<Details, "webContents" | "webContentsId" | "frame">;
  readonly isMainFrame: (frameId: string) => boolean;
  /** Shown beside the window's title. */
  readonly icon: Buffer | null;
  /** A document's policy admits connections to this origin. */
  admitConnection(origin: string): void;
  /** Where the page's bridge world brings large byte arrays. Nobody answers the page itself there. */
  readonly byteOrigin: string;
  /** Asked before a document is loaded into any frame. */
  mayLoad(frameId: string, url: string, redirected: boolean): boolean;
}

/** An open end would ask for the whole file at once. */
const pieceOf = (range: string): string => {
  const [, start] = /^bytes=(\d+)-$/.exec(range) ?? [];
  return start === undefined ? range : `bytes=${start}-${Number(start) + PIECE_BYTES - 1}`;
};

const requestOf = ({ request: { url, method, headers } }: Paused): Request => {
  const sent = new Headers(headers);
  const range = sent.get("range");
  if (range && isStream(url)) sent.set("range", pieceOf(range));
  return new Request(fromBrowser(url), { method, headers: sent });
};

/**
 * Answers every request of a page. Its documents reach the application's own schemes and the local files that the
 * shell itself loads, and nothing else: nothing of the network passes here.
 */
export const answerRequests = (requests: PageRequests): void => {
  const { page, session } = requests;
  const { hooks } = session.partition;

  const refuse = (requestId: string, errorReason: Protocol.Network.ErrorReason = "Aborted") =>
    page.tell("Fetch.failRequest", { requestId, errorReason });

  const fulfil = (requestId: string, responseCode: number, headers: [string, string][], body?: Buffer) =>
    page.tell("Fetch.fulfillRequest", {
      requestId,
      responseCode,
      responseHeaders: headers.map(([name, value]) => ({ name, value })),
      ...(body && { body: body.toString("base64") }),
    });

  const resourceType = ({ resourceType: type, frameId }: Paused): ResourceType =>
    type === "Document"
      ? requests.isMainFrame(frameId)
        ? "mainFrame"
        : "subFrame"
      : (RESOURCE_TYPES[type] ?? "other");

  /** The application's policy knows nothing of the ways that the platform takes. */
  const browserPolicy = (policy: string) =>
    admitSource(streamPolicy(policy, streamingSchemes), requests.byteOrigin);

  const serve = async (paused: Paused, handler: (request: Request) => Response | Promise<Response>) => {
    const { requestId, frameId, request } = paused;
    const details: Details = {
      id: hooks.nextId(),
      url: fromBrowser(request.url),
      method: request.method,
      resourceType: resourceType(paused),
      referrer: "",
      timestamp: Date.now(),
      ...requests.origin(frameId),
    };
    if (!(await hooks.allows({ ...details, uploadData: [] }))) return refuse(requestId);

    const response = await handler(requestOf(paused));
    const outcome = {
      statusCode: response.status,
      statusLine: `HTTP/1.1 ${response.status}`,
      fromCache: false,
    };
    const responseHeaders: Record<string, string[]> = {};
    for (const [name, value] of response.headers) responseHeaders[name] = [value];
    const amended = await hooks.amend({ ...details, ...outcome, responseHeaders });
    if (!amended) return refuse(requestId);

    const body = Buffer.from(await response.arrayBuffer());
    if (paused.resourceType === "Document")
      valuesOf(amended, POLICY).flatMap(connectSources).forEach(requests.admitConnection);
    // Only now: the answer was found while the page was still being prepared.
    await requests.prepared;
    const headers = Object.entries(amended).flatMap(([name, values]) =>
      values.map((value): [string, string] => [
        name,
        name.toLowerCase() === POLICY ? browserPolicy(value) : value,
      ]),
    );
    fulfil(requestId, response.status, headers, body);
    hooks.completed({ ...details, ...outcome, responseHeaders: amended, error: "" });
  };

  const answer = async (paused: Paused) => {
    const { requestId, frameId, resourceType: type, redirectedRequestId, request } = paused;
    const url = fromBrowser(request.url);
    const isDocument = type === "Document";
    if (request.url === FIRST_ADDRESS) {
      await requests.prepared;
      return refuse(requestId);
    }
    if (isDocument && !requests.mayLoad(frameId, url, redirectedRequestId !== undefined))
      return refuse(requestId);
    if (request.url === `${PAGE_ORIGIN}/favicon.ico` && requests.icon)
      return fulfil(requestId, 200, [["content-type", "image/png"]], requests.icon);
    if (isDocument ? url.startsWith("file:") : url.startsWith(PDF_VIEWER)) {
      await requests.prepared;
      return page.tell("Fetch.continueRequest", { requestId });
    }

    const handler = isForPages(url) ? session.schemes.handlerOf(url) : null;
    if (!handler) return refuse(requestId, isDocument ? "Failed" : "BlockedByClient");
    const isOwnMedia = !request.url.startsWith(PAGE_ORIGIN);
    if (isOwnMedia) return fulfil(requestId, 302, [["location", toStream(request.url)]]);
    return serve(paused, handler);
  };

  page.on("Fetch.requestPaused", (paused) => {
    // A request without an answer would freeze its page.
    answer(paused).catch(() => refuse(paused.requestId, "Failed"));
  });
};
