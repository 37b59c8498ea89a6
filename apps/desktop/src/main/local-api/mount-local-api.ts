import type { IpcMain, Session } from "electron";
import type { BridgeHandlers } from "../bridge/bridge-handlers";
import type { TrustedWindowRegistry } from "../bridge/trusted-window-registry";
import type { DesktopConfig } from "../config/desktop-config";
import type { ArtifactProducer } from "../downloads/artifact-producer";
import { createDesktopAuth } from "../sign-in/desktop-auth";
import { createFencedWrites } from "../sign-in/fenced-writes";
import { mountDesktopAuth } from "../sign-in/mount-desktop-auth";
import { persistentChannel } from "../sign-in/partition-channel";
import { partitionRequest } from "../sign-in/partition-request";
import { openStaging } from "../sign-in/staging-partition";
import { localArtifactHook } from "./artifacts";
import { mountBotStreams } from "./bot-stream-channels";
import { createAuthority } from "./document-owner";
import { installLocalApiIpc } from "./ipc";
import { mountLocalMedia } from "./media-protocol";
import { createLocalSession } from "./session";
import { createLocalTransport } from "./transport";

export interface LocalApiOptions {
  readonly config: DesktopConfig;
  /** The partition of the window, whose ticket signs every request. */
  readonly partition: Session;
  readonly ipc: Pick<IpcMain, "handle" | "removeHandler" | "on" | "off">;
  readonly registry: TrustedWindowRegistry;
  readonly bridge: BridgeHandlers;
  readonly openBrowser: (url: string) => Promise<unknown>;
  readonly isRecording: () => boolean;
  readonly artifacts: ArtifactProducer;
}

/** Everything between the window's page and the service: who is signed in, how one signs in, and each request. */
export const mountLocalApi = ({
  config,
  partition,
  ipc,
  registry,
  bridge,
  openBrowser,
  isRecording,
  artifacts,
}: LocalApiOptions) => {
  const { appOrigin } = config;
  const apiOrigin = new URL(config.apiUrl).origin;
  const persistent = persistentChannel(partition, apiOrigin);
  const shared = {
    persistent,
    writes: createFencedWrites(persistent.holdResponses),
    openStaging: () => openStaging(apiOrigin),
  };
  const auth = createDesktopAuth({ ...shared, apiOrigin, appOrigin, openBrowser });
  const session = createLocalSession({
    ...shared,
    apiBase: apiOrigin,
    cancelBrowserSignIn: auth.cancel,
    isRecording,
  });

  const authority = createAuthority(registry);
  const request = partitionRequest(partition);
  const channels = installLocalApiIpc({
    ipc,
    authority,
    session,
    transport: createLocalTransport(apiOrigin, request),
    features: [
      localArtifactHook(artifacts),
      mountLocalMedia({ partition, apiOrigin, authority, session }),
      mountBotStreams(ipc, authority, { apiOrigin, session, request }),
    ],
  });
  const browser = mountDesktopAuth(bridge, auth, {
    supersede() {
      channels.revoke();
      session.supersede();
    },
    refresh: session.refresh,
  });

  return {
    /** Another text whenever the ticket or the signed-in member has changed: consent and permits end with it. */
    authLifetime: () => `${session.marker()}:${session.current().epoch}`,
    epoch: () => session.current().epoch,
    /** The same, after asking the service. */
    verifyEpoch: async () => (await session.refresh()).epoch,
    leaving: channels.releaseStale,
    replaced() {
      void auth.cancel();
      channels.releaseStale();
    },
    /** Resolves when the service has heard that nobody waits for the browser any more. */
    dispose(): Promise<void> {
      channels.dispose();
      session.dispose();
      return browser.dispose();
    },
  };
};
