import { found } from "../server/refusal";
import type { Meeting } from "../store/records/meetings";
import type { Minutes } from "../store/records/minutes";
import type { Store } from "../store/store";
import { minutesOf } from "./meeting-state";

export const latestVersion = (store: Store, sessionId: string): Minutes | undefined =>
  minutesOf(store, { id: sessionId })[0];

/** What others see, search, share and send; a draft above it changes nothing for them. */
export const approvedVersion = (store: Store, sessionId: string): Minutes | undefined =>
  minutesOf(store, { id: sessionId }).find(({ status }) => status === "approved");

export const minutesVersion = (store: Store, meeting: Meeting, version: number): Minutes =>
  found(minutesOf(store, meeting).find((minutes) => minutes.version === version));

/** Nothing goes out from a draft, nor from a version with a newer one above it. */
export const canBeSent = (store: Store, minutes: Minutes): boolean =>
  minutes.status === "approved" && latestVersion(store, minutes.session_id) === minutes;

/** Follows the meeting's new title, wherever nobody has written another one. */
export function retitleMinutes(minutes: Minutes, title: string): void {
  const { title: former, structured_content: document } = minutes;
  minutes.body_markdown = minutes.body_markdown.replace(former, () => title);
  if (document?.title === former) minutes.structured_content = { ...document, title };
  minutes.title = title;
}
