import type { Session } from "electron";
import type { BridgeHandlers } from "../bridge/bridge-handlers";
import type { PageChannels } from "../bridge/page-channels";
import { pageDocument } from "../bridge/page-document";
import type { TrustedWindowRegistry } from "../bridge/trusted-window-registry";
import { mountBotStreams } from "./bot-stream/bot-stream";
import { mountDesktopAuth } from "./browser-sign-in/mount-desktop-auth";
import { mountLocalMedia } from "./media/media-protocol";
import type { MemberAuthority } from "./member/signed-in-member";
import { partitionRequest } from "./partition/partition-request";
import type { LocalApiFeature } from "./requests/feature";
import { installLocalApiIpc } from "./requests/local-api-ipc";
import { createLocalTransport } from "./requests/transport";

export interface LocalApiOptions {
  readonly apiOrigin: string;
  /** The partition of the window, whose ticket signs every request. */
  readonly partition: Session;
  readonly member: MemberAuthority;
  readonly registry: TrustedWindowRegistry;
  readonly channels: PageChannels;
  readonly bridge: BridgeHandlers;
  /** What other rooms do with certain requests. */
  readonly features: readonly LocalApiFeature[];
}

/** The page's way to the service: signing in, each request, recorded audio and live streams. */
export const mountLocalApi = ({
  apiOrigin,
  partition,
  member: { session, browser },
  registry,
  channels,
  bridge,
  features,
}: LocalApiOptions) => {
  const request = partitionRequest(partition);
  const api = installLocalApiIpc({
    channels,
    session,
    transport: createLocalTransport(apiOrigin, request),
    features: [
      ...features,
      mountLocalMedia({
        partition,
        apiOrigin,
        session,
        documentOf: (sender) => (registry.trusts(sender, "localApi") ? pageDocument(registry, sender) : null),
      }),
      mountBotStreams(channels, { apiOrigin, session, request }),
    ],
  });
  const browserSignIn = mountDesktopAuth(bridge, browser, {
    supersede() {
      api.revoke();
      session.supersede();
    },
    refresh: session.refresh,
  });

  return {
    leaving: api.releaseStale,
    replaced() {
      void browser.cancel();
      api.releaseStale();
    },
    /** Resolves when the service has heard that nobody waits for the browser any more. */
    dispose(): Promise<void> {
      api.dispose();
      session.dispose();
      return browserSignIn.dispose();
    },
  };
};
