import {
  isEpoch,
  LOCAL_SESSION_STATUSES,
  type LocalApi,
  type LocalApiResult,
  type LocalAuthResult,
  type LocalSessionState,
} from "@rurove/desktop-contract/local-api";
import { oneOf } from "@rurove/desktop-contract/record";
import { LOCAL_API_CHANNELS } from "../wire/local-api";
import type { Track, Transport } from "./bridge-calls";

type Answer = Record<string, unknown>;

const isObject = (value: unknown): value is Answer =>
  value !== null && typeof value === "object" && !Array.isArray(value);

const isState = (value: unknown): value is LocalSessionState =>
  isObject(value) &&
  oneOf(value.status, LOCAL_SESSION_STATUSES) &&
  isEpoch(value.epoch) &&
  typeof value.apiBase === "string";

const isFailure = (value: Answer) => value.ok === false && typeof value.code === "string";

const isResult = (value: unknown): value is LocalApiResult =>
  isObject(value) && ((value.ok === true && Object.hasOwn(value, "value")) || isFailure(value));

const isStateResult = (value: unknown): value is LocalApiResult<LocalSessionState> =>
  isObject(value) && ((value.ok === true && isState(value.value)) || isFailure(value));

const isAuthResult = (value: unknown): value is LocalAuthResult =>
  isObject(value) && ((value.ok === true && isState(value.state)) || isFailure(value));

const LOST = { ok: false, code: "transport_unavailable" } as const;
const AUTH_LOST = { ...LOST, status: null };

/** `window.ruroveLocalApi` */
export const createLocalApiFacade = (transport: Transport, track: Track): LocalApi => {
  const call = async <Result>(
    channel: string,
    argument: unknown,
    accepts: (answer: unknown) => answer is Result,
    lost: Result,
  ): Promise<Result> => {
    try {
      const answer: unknown = await transport.invoke(channel, argument);
      return accepts(answer) ? answer : lost;
    } catch {
      return lost;
    }
  };

  return Object.freeze({
    version: 1,
    request: (input) => call(LOCAL_API_CHANNELS.request, input, isResult, LOST),
    cancel(id) {
      try {
        transport.send(LOCAL_API_CHANNELS.cancel, id);
      } catch {
        // The shell's own deadline ends the request.
      }
    },
    getSession: () => call(LOCAL_API_CHANNELS.session, null, isStateResult, LOST),
    refresh: () => call(LOCAL_API_CHANNELS.refresh, null, isStateResult, LOST),
    login: (email, password) => call(LOCAL_API_CHANNELS.login, { email, password }, isAuthResult, AUTH_LOST),
    selectOrg: (orgId) => call(LOCAL_API_CHANNELS.selectOrg, { orgId }, isAuthResult, AUTH_LOST),
    logout: () => call(LOCAL_API_CHANNELS.logout, null, isAuthResult, AUTH_LOST),
    onSessionChanged(listener) {
      const receive = (_event: unknown, state: unknown) => {
        if (isState(state)) listener(state);
      };
      transport.on(LOCAL_API_CHANNELS.sessionChanged, receive);
      const unsubscribe = () => {
        transport.off(LOCAL_API_CHANNELS.sessionChanged, receive);
      };
      track(unsubscribe);
      return unsubscribe;
    },
  } satisfies LocalApi);
};
