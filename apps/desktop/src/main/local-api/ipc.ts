import type { LocalApiResult, LocalAuthResult, LocalSessionState } from "@rurove/desktop-contract/local-api";
import { record } from "@rurove/desktop-contract/record";
import type { IpcMain, IpcMainInvokeEvent, WebFrameMain } from "electron";
import { LOCAL_API_CHANNELS } from "../../wire/local-api";
import { onMessage } from "../on-message";
import type { Authority, LocalApiOwner } from "./document-owner";
import type { LocalApiFeature } from "./feature";
import type { SessionOwner } from "./operations";
import { createLocalProxy } from "./proxy";
import type { LocalSession } from "./session";
import type { LocalTransport } from "./transport";

export interface LocalApiIpcOptions {
  readonly ipc: Pick<IpcMain, "handle" | "removeHandler" | "on" | "off">;
  readonly authority: Authority;
  readonly session: LocalSession;
  readonly transport: LocalTransport;
  readonly features: readonly LocalApiFeature[];
}

/** Opens the pages' channels to session and service. */
export const installLocalApiIpc = (options: LocalApiIpcOptions) => {
  const { ipc, authority, session, features } = options;
  const proxy = createLocalProxy(options);
  /** The documents that want to hear of every change of the session. */
  const subscribers = new Map<WebFrameMain, LocalApiOwner>();
  let disposed = false;

  const releaseStale = () => {
    session.releaseStale();
    proxy.releaseStale();
    for (const [key, owner] of subscribers) if (!owner.current()) subscribers.delete(key);
    for (const feature of features) feature.releaseStale?.();
  };
  const revoke = () => {
    for (const feature of features) feature.revoke?.();
  };

  const unsubscribe = session.subscribe((state) => {
    releaseStale();
    for (const feature of features) feature.sessionChanged?.();
    for (const owner of subscribers.values()) owner.send(LOCAL_API_CHANNELS.sessionChanged, state);
  });

  /** For calls without an argument that answer the session. */
  const answerState =
    (state: (owner: LocalApiOwner) => LocalSessionState | Promise<LocalSessionState>) =>
    async (event: IpcMainInvokeEvent, argument: unknown): Promise<LocalApiResult<LocalSessionState>> => {
      const owner = authority(event);
      if (!owner) return { ok: false, code: "untrusted_sender" };
      if (argument !== null) return { ok: false, code: "invalid_argument" };
      return { ok: true, value: await state(owner) };
    };

  /** For calls that change who is signed in. `read` answers null for an argument of another form. */
  const changeSession =
    <Argument>(
      read: (argument: unknown) => Argument | null,
      change: (argument: Argument, owner: SessionOwner) => Promise<LocalAuthResult>,
    ) =>
    async (event: IpcMainInvokeEvent, argument: unknown): Promise<LocalAuthResult> => {
      const owner = authority(event);
      if (!owner) return { ok: false, code: "untrusted_sender", status: null };
      const known = read(argument);
      if (known === null) return { ok: false, code: "invalid_argument", status: null };
      revoke();
      return change(known, { current: () => !disposed && owner.current() });
    };

  const calls: Record<string, (event: IpcMainInvokeEvent, argument: unknown) => Promise<unknown>> = {
    [LOCAL_API_CHANNELS.request]: (event, wire) => {
      releaseStale();
      return proxy.request(event, wire);
    },
    [LOCAL_API_CHANNELS.session]: answerState((owner) => {
      subscribers.set(owner.key, owner);
      return session.current();
    }),
    [LOCAL_API_CHANNELS.refresh]: answerState(session.refresh),
    [LOCAL_API_CHANNELS.login]: changeSession(
      (argument) => record(argument, ["email", "password"]),
      ({ email, password }, owner) => session.login(email, password, owner),
    ),
    [LOCAL_API_CHANNELS.selectOrg]: changeSession(
      (argument) => record(argument, ["orgId"]),
      ({ orgId }, owner) => session.selectOrg(orgId, owner),
    ),
    [LOCAL_API_CHANNELS.logout]: changeSession(
      (argument) => (argument === null ? {} : null),
      (_, owner) => session.logout(owner),
    ),
  };
  for (const [channel, call] of Object.entries(calls)) ipc.handle(channel, call);
  const stopCancel = onMessage(ipc, LOCAL_API_CHANNELS.cancel, (event, id) => {
    const owner = authority(event);
    if (owner) proxy.cancel(owner, id);
  });

  return {
    releaseStale,
    revoke,
    dispose(): void {
      if (disposed) return;
      disposed = true;
      session.cancelOwner();
      unsubscribe();
      for (const channel of Object.keys(calls)) ipc.removeHandler(channel);
      stopCancel();
      proxy.dispose();
      for (const feature of features) feature.dispose();
      subscribers.clear();
    },
  };
};
