import type { IpcMainInvokeEvent, Session } from "electron";
import { watchTicket } from "../sign-in/watch-ticket";
import type { Authority } from "./document-owner";
import type { LocalApiFeature } from "./feature";
import { createLocalMedia, LOCAL_MEDIA_SCHEME, type LocalMedia } from "./media";
import type { LocalSession } from "./session";

/** Serves the media tokens on a partition, each to the document that it was given to. */
export const installLocalMediaProtocol = (
  { protocol, webRequest }: Pick<Session, "protocol" | "webRequest">,
  media: Pick<LocalMedia, "allows" | "handle">,
  authority: Authority,
): (() => void) => {
  // The handler is not told which document asks.
  webRequest.onBeforeRequest(({ url, webContents, frame }, answer) => {
    if (!url.startsWith(`${LOCAL_MEDIA_SCHEME}:`)) return answer({});
    const sender = { sender: webContents, senderFrame: frame ?? null } as IpcMainInvokeEvent;
    answer({ cancel: !webContents || !media.allows(url, authority(sender)) });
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
  readonly authority: Authority;
  readonly session: Pick<LocalSession, "current">;
}

/** Recorded audio as a part of the local API. No token outlives the ticket that it was issued under. */
export const mountLocalMedia = ({
  partition,
  apiOrigin,
  authority,
  session,
}: LocalMediaMount): LocalApiFeature => {
  const media = createLocalMedia({
    current: session.current,
    fetch: (url, init) => partition.fetch(url, init),
  });
  const uninstall = installLocalMediaProtocol(partition, media, authority);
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
