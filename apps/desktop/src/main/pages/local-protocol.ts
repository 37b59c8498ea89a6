import type { Protocol, Session } from "electron";
import {
  isLocalMainDocument,
  isLocalMiniDocument,
  LOCAL_APP_SCHEME,
  LOCAL_MAIN_DOCUMENT,
  LOCAL_MINI_DOCUMENT,
  withoutHash,
} from "../../wire/local-documents";
import { sleep } from "../waiting";
import { isVital, localAsset, localBundleResponse, verifyBundle } from "./local-bundle";
import { oncePerTurn } from "./once-per-turn";

/** Must run before the platform is ready. */
export const registerLocalScheme = (protocol: Pick<Protocol, "registerSchemesAsPrivileged">): void => {
  protocol.registerSchemesAsPrivileged([
    {
      scheme: LOCAL_APP_SCHEME,
      privileges: { standard: true, secure: true, supportFetchAPI: true, corsEnabled: true, stream: true },
    },
    { scheme: "rurove-media", privileges: { standard: true, secure: true, stream: true } },
  ]);
};

export interface LocalProtocol {
  /**
   * True once for each document that was served as the build made it. Only a claimed document is trusted, so
   * nothing else that ends up at the same address ever is.
   */
  claimDocument(url: string): boolean;
  dispose(): void;
}

export interface LocalPages {
  readonly directory: string;
  readonly policy: string;
  /** A file that a page can't do without is missing or is not the one that was built. */
  failed?(url: string): void;
}

/**
 * Time for the status page to take the place of a main document that cannot be served. Answered at once, the
 * browser would put an error page of its own there, and the two would get into each other's way.
 */
const GIVE_WAY_MS = 1000;

const isDocument = (key: string): boolean => key === LOCAL_MAIN_DOCUMENT || key === LOCAL_MINI_DOCUMENT;

/** Serves the packaged pages on a partition, checking the whole bundle for each request. */
export const installLocalProtocol = (partition: Session, pages: LocalPages): LocalProtocol => {
  if (partition.protocol.isProtocolHandled(LOCAL_APP_SCHEME)) throw new Error("Local protocol already owned");
  const admitted = new Set<string>();
  const verified = oncePerTurn(() => verifyBundle(pages.directory));

  const respond = async (request: Request): Promise<Response> => {
    try {
      return localBundleResponse(request, pages.directory, await verified(), pages.policy);
    } catch {
      return new Response(null, { status: 404 });
    }
  };

  partition.protocol.handle(LOCAL_APP_SCHEME, async (request) => {
    const key = withoutHash(request.url);
    admitted.delete(key);
    const response = await respond(request);
    const asset = localAsset(request.url);
    if (response.status === 200) {
      if (isDocument(key) && request.method === "GET") admitted.add(key);
    } else if (asset && isVital(asset.file)) {
      admitted.clear();
      pages.failed?.(request.url);
      if (key === LOCAL_MAIN_DOCUMENT) await sleep(GIVE_WAY_MS);
    }
    return response;
  });

  // What is done for the first time takes three times as long: better now, while the page is still being made ready.
  void respond(new Request(LOCAL_MAIN_DOCUMENT));

  return {
    claimDocument: (url) =>
      (isLocalMainDocument(url) || isLocalMiniDocument(url)) && admitted.delete(withoutHash(url)),
    dispose() {
      admitted.clear();
      partition.protocol.unhandle(LOCAL_APP_SCHEME);
    },
  };
};
