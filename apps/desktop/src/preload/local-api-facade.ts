import type { LocalApi } from "@rurove/desktop-contract/local-api";
import { CALLS, EVENTS, MESSAGES } from "../wire/channels";
import { sendRequest } from "./send-request";
import type { ShellChannels } from "./shell-channels";

/** `window.ruroveLocalApi`, but for its streams. */
export const createLocalApiFacade = (shell: ShellChannels): LocalApi => {
  const { ask, tell, hear } = shell;
  return Object.freeze({
    version: 1,
    request: (input) => sendRequest(shell, input),
    cancel: (id) => tell(MESSAGES.cancelRequest, id),
    getSession: () => ask(CALLS.session, null),
    refresh: () => ask(CALLS.refresh, null),
    login: (email, password) => ask(CALLS.login, { email, password }),
    selectOrg: (orgId) => ask(CALLS.selectOrg, { orgId }),
    logout: () => ask(CALLS.logout, null),
    onSessionChanged: (listener) => hear(EVENTS.sessionChanged, listener),
  } satisfies LocalApi);
};
