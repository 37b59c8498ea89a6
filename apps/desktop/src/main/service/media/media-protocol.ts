import type { Session } from "electron";
import type { PageDocument } from "../../bridge/page-document";
import type { Sender } from "../../bridge/trusted-window-registry";
import type { LocalSession } from "../member/session";
import { watchTicket } from "../partition/watch-ticket";
import type { LocalApiFeature } from "../requests/feature";
import { createLocalMedia, LOCAL_MEDIA_SCHEME, type LocalMedia } from "./media";

/** Null for whoever is not one of the application's own documents. */
type DocumentOf = (sender: Sender) => PageDocument | null;

/** Serves the media tokens on a partition, each to the document that it was given to. */
const installLocalMediaProtocol = (
  { protocol, webRequest }: Pick<Session, "protocol" | "webRequest">,
  media: Pick<LocalMedia, "allows" | "handle">,
  documentOf: DocumentOf,
): (() => void) => {
  // The handler is not told which document asks.
  webRequest.onBeforeRequest(({ url, webContents, frame }, answer) => {
    if (!url.startsWith(`${LOCAL_MEDIA_SCHEME}:`)) return answer({});
    const document = webContents ? documentOf({ sender: webContents, senderFrame: frame ?? null }) : null;
    answer({ cancel: !media.allows(url, document) });
  });
  protocol.handle(LOCAL_MEDIA_SCHEME, media.handle);
  return () => {
    webRequest.onBeforeRequest(null);
    protocol.unhandle(LOCAL_MEDIA_SCHEME);
  };
};

export interface LocalMediaMount {
  readonly partition: Session;
  readonly apiOrigin: string;
  readonly documentOf: DocumentOf;
  readonly session: Pick<LocalSession, "current">;
}

/** Recorded audio as a part of the local API. No token outlives the ticket that it was issued under. */
export const mountLocalMedia = ({
  partition,
  apiOrigin,
  documentOf,
  session,
}: LocalMediaMount): LocalApiFeature => {
  const media = createLocalMedia({
    current: session.current,
    fetch: (url, init) => partition.fetch(url, init),
  });
  const uninstall = installLocalMediaProtocol(partition, media, documentOf);
  const stopWatchingTicket = watchTicket(partition, apiOrigin, media.revoke);
  return {
    ...media,
    dispose() {
      stopWatchingTicket();
      media.dispose();
      uninstall();
    },
  };
};
