import type { LocalApiResult, LocalAuthResult, LocalSessionState } from "@rurove/desktop-contract/local-api";
import type { WebFrameMain } from "electron";
import { CALLS, EVENTS, MESSAGES } from "../../../wire/channels";
import type { PageChannels } from "../../bridge/page-channels";
import type { PageDocument } from "../../bridge/page-document";
import type { SessionOwner } from "../member/operations";
import type { LocalSession } from "../member/session";
import type { LocalApiFeature } from "./feature";
import { createLocalProxy } from "./proxy";
import type { LocalTransport } from "./transport";

export interface LocalApiIpcOptions {
  readonly channels: PageChannels;
  readonly session: LocalSession;
  readonly transport: LocalTransport;
  readonly features: readonly LocalApiFeature[];
}

const answered = (value: LocalSessionState): LocalApiResult<LocalSessionState> => ({ ok: true, value });

/** Opens the pages' channels to session and service. */
export const installLocalApiIpc = (options: LocalApiIpcOptions) => {
  const { channels, session, features } = options;
  const proxy = createLocalProxy(options);
  /** The documents that want to hear of every change of the session. */
  const subscribers = new Map<WebFrameMain, PageDocument>();
  let disposed = false;

  const releaseStale = () => {
    session.releaseStale();
    proxy.releaseStale();
    for (const [key, document] of subscribers) if (!document.current()) subscribers.delete(key);
    for (const feature of features) feature.releaseStale?.();
  };
  const revoke = () => {
    for (const feature of features) feature.revoke?.();
  };

  const unsubscribe = session.subscribe((state) => {
    releaseStale();
    for (const feature of features) feature.sessionChanged?.();
    for (const document of subscribers.values()) document.send(EVENTS.sessionChanged, state);
  });

  /** For calls that change who is signed in. */
  const changing =
    <Input>(change: (input: Input, owner: SessionOwner) => Promise<LocalAuthResult>) =>
    (input: Input, document: PageDocument): Promise<LocalAuthResult> => {
      revoke();
      return change(input, { current: () => !disposed && document.current() });
    };

  channels.handle(CALLS.request, (request, document) => {
    releaseStale();
    return proxy.request(request, document);
  });
  channels.handle(CALLS.sendFile, (piece, document) => proxy.acceptFile(document, piece));
  channels.listen(MESSAGES.cancelRequest, (id, document) => proxy.cancel(document, id));
  channels.handle(CALLS.session, (_, document) => {
    subscribers.set(document.key, document);
    return answered(session.current());
  });
  channels.handle(CALLS.refresh, async () => answered(await session.refresh()));
  channels.handle(
    CALLS.login,
    changing(({ email, password }, owner) => session.login(email, password, owner)),
  );
  channels.handle(
    CALLS.selectOrg,
    changing(({ orgId }, owner) => session.selectOrg(orgId, owner)),
  );
  channels.handle(
    CALLS.logout,
    changing((_, owner) => session.logout(owner)),
  );

  return {
    releaseStale,
    revoke,
    dispose(): void {
      if (disposed) return;
      disposed = true;
      session.cancelOwner();
      unsubscribe();
      proxy.dispose();
      for (const feature of features) feature.dispose();
      subscribers.clear();
    },
  };
};
