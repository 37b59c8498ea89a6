import {
  type BotStreamMessage,
  isBotStreamAck,
  isBotStreamMessage,
  isBotStreamOpen,
} from "@rurove/desktop-contract/bot-stream";
import {
  DESKTOP_BRIDGE_VERSION,
  DESKTOP_EVENTS,
  DESKTOP_METHODS,
  type DesktopEvent,
  type DesktopMethod,
  type DesktopPayload,
  type DesktopValue,
  IPC_PREFIX,
} from "@rurove/desktop-contract/bridge";
import {
  DOWNLOAD_ACTION_RESULTS,
  type DownloadActionResult,
  isDownloadAction,
  isSettledDownload,
} from "@rurove/desktop-contract/downloads";
import {
  isAnnouncedRequest,
  isFilePiece,
  isLocalApiResult,
  isLocalAuthResult,
  isLocalConsent,
  isLocalLogin,
  isLocalOrgChoice,
  isLocalSessionResult,
  isLocalSessionState,
  isRequestId,
} from "@rurove/desktop-contract/local-api";
import { among, type Guard, recordOf } from "@rurove/desktop-contract/record";
import { type DesktopResult, desktopError, isDesktopResult, isVoid } from "@rurove/desktop-contract/result";
import {
  isUpdateReminderAction,
  isUpdateReminderState,
  UPDATE_REMINDER_HIDDEN,
} from "@rurove/desktop-contract/update-reminder";

/**
 * Every channel between the shell and its pages: who may use it and what crosses it. Both ends open channels by
 * these rows alone, so neither handles a message that hasn't been checked.
 */

/** What a page may do beside its bridge. "download" has no channel: there the platform asks. */
export const MAIN_PAGE_RIGHTS = [
  "download",
  "downloadNotice",
  "localApi",
  "notifications",
  "updateReminder",
] as const;

export type Right = DesktopMethod | DesktopEvent | (typeof MAIN_PAGE_RIGHTS)[number];

/** Why a call has come to nothing before or after anybody could deal with it. */
export type CallFailure =
  | "untrusted_sender"
  | "invalid_argument"
  /** The answer isn't one. */
  | "bridge_incompatible"
  | "transport_unavailable";

/** A page asks and the shell answers. */
export interface Call<Input, Answer> {
  readonly channel: string;
  readonly right: Right;
  readonly input: Guard<Input>;
  readonly answer: Guard<Answer>;
  readonly failed: (code: CallFailure) => Answer;
}

/** A page says something and waits for nothing. */
export interface Message<Input> {
  readonly channel: string;
  /** The status page is none of the application's trusted documents and may say one thing. */
  readonly right: Right | "statusPage";
  readonly input: Guard<Input>;
}

/** The shell says something to a page. */
export interface PageEvent<Payload> {
  readonly channel: string;
  readonly right: Right;
  readonly payload: Guard<Payload>;
}

/** Keeps the types of a row, which a table's annotation would widen. */
const call = <Input, Answer>(row: Call<Input, Answer>) => row;
const message = <Input>(row: Message<Input>) => row;
const event = <Payload>(row: PageEvent<Payload>) => row;

const nothing: Guard<undefined> = (value) => value === undefined;

/** To a page that asks the service, an answer that can't be read is as good as none. */
const refused = (code: CallFailure) =>
  ({ ok: false, code: code === "bridge_incompatible" ? "transport_unavailable" : code }) as const;
const authRefused = (code: CallFailure) => ({ ...refused(code), status: null });

const LOCAL_API = "rurove.local-api.v1.";
const localApi = { right: "localApi" } as const;

export const CALLS = {
  request: call({
    ...localApi,
    channel: `${LOCAL_API}request`,
    input: isAnnouncedRequest,
    answer: isLocalApiResult,
    failed: refused,
  }),
  /** Answered once there is room for the next piece. */
  sendFile: call({
    ...localApi,
    channel: `${LOCAL_API}request-file`,
    input: isFilePiece,
    answer: isLocalConsent,
    failed: refused,
  }),
  session: call({
    ...localApi,
    channel: `${LOCAL_API}session`,
    input: isVoid,
    answer: isLocalSessionResult,
    failed: refused,
  }),
  refresh: call({
    ...localApi,
    channel: `${LOCAL_API}refresh`,
    input: isVoid,
    answer: isLocalSessionResult,
    failed: refused,
  }),
  login: call({
    ...localApi,
    channel: `${LOCAL_API}login`,
    input: isLocalLogin,
    answer: isLocalAuthResult,
    failed: authRefused,
  }),
  selectOrg: call({
    ...localApi,
    channel: `${LOCAL_API}select-org`,
    input: isLocalOrgChoice,
    answer: isLocalAuthResult,
    failed: authRefused,
  }),
  logout: call({
    ...localApi,
    channel: `${LOCAL_API}logout`,
    input: isVoid,
    answer: isLocalAuthResult,
    failed: authRefused,
  }),
  openStream: call({
    ...localApi,
    channel: `${LOCAL_API}bot-stream-open`,
    input: isBotStreamOpen,
    answer: isLocalConsent,
    failed: refused,
  }),
  showDownload: call({
    channel: "rurove.desktop.downloads.act",
    right: "downloadNotice",
    input: isDownloadAction,
    answer: among(DOWNLOAD_ACTION_RESULTS),
    failed: (): DownloadActionResult => "expired",
  }),
  readUpdateReminder: call({
    channel: "rurove.desktop.updateReminder.read",
    right: "updateReminder",
    input: nothing,
    answer: isUpdateReminderState,
    failed: () => UPDATE_REMINDER_HIDDEN,
  }),
  answerUpdateReminder: call({
    channel: "rurove.desktop.updateReminder.act",
    right: "updateReminder",
    input: isUpdateReminderAction,
    answer: isVoid,
    failed: () => null,
  }),
};

export const MESSAGES = {
  cancelRequest: message({ ...localApi, channel: `${LOCAL_API}cancel`, input: isRequestId }),
  closeStream: message({ ...localApi, channel: `${LOCAL_API}bot-stream-close`, input: isRequestId }),
  acknowledgeStream: message({ ...localApi, channel: `${LOCAL_API}bot-stream-ack`, input: isBotStreamAck }),
  /** The user has clicked a notification. */
  bringForward: message({
    channel: "rurove.desktop.notifications.bring-forward",
    right: "notifications",
    input: nothing,
  }),
  /** The status page's button. */
  retry: message({ channel: "rurove.desktop.local.retry", right: "statusPage", input: nothing }),
};

export const EVENTS = {
  sessionChanged: event({
    ...localApi,
    channel: `${LOCAL_API}session-changed`,
    payload: isLocalSessionState,
  }),
  streamed: event<BotStreamMessage>({
    ...localApi,
    channel: `${LOCAL_API}bot-stream-event`,
    payload: isBotStreamMessage,
  }),
  /** A file is on the user's disk, or will not come there. */
  downloadSettled: event({
    channel: "rurove.desktop.downloads.settled",
    right: "downloadNotice",
    payload: isSettledDownload,
  }),
  updateReminder: event({
    channel: "rurove.desktop.updateReminder.state",
    right: "updateReminder",
    payload: isUpdateReminderState,
  }),
};

/** A bridge method's channel follows from its row in the bridge's table. */
export const bridgeCall = <M extends DesktopMethod>(
  method: M,
): Call<unknown, DesktopResult<DesktopValue<M>>> => {
  const { value }: { readonly value: Guard<unknown> } = DESKTOP_METHODS[method];
  return {
    channel: IPC_PREFIX + method,
    right: method,
    // Version and input are judged apart: the page has to hear which of the two is wrong.
    input: (_request): _request is unknown => true,
    answer: (reply): reply is DesktopResult<DesktopValue<M>> => isDesktopResult(reply, value),
    failed: desktopError,
  };
};

export const bridgeEvent = <E extends DesktopEvent>(name: E) => {
  const value = DESKTOP_EVENTS[name].value as Guard<DesktopPayload<E>>;
  return event({
    channel: IPC_PREFIX + name,
    right: name,
    payload: recordOf({ version: among([DESKTOP_BRIDGE_VERSION]), payload: value }),
  });
};
