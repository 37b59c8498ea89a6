import type { Locale } from "@rurove/desktop-contract/paths";
import type { SendState } from "../store/records/deliveries";

/** The service's own records are in English for everybody. */
const RECORDS: Record<string, string> = {
  access_changed: "The account is no longer allowed to write here.",
  destination_full: "The destination has no space left.",
  document_missing: "The file with the minutes was not ready.",
  recording_gone: "The recording no longer exists.",
  recording_paused: "Saving recordings is paused.",
  recording_unavailable: "The recording may not be read at present.",
  storage_unavailable: "The recording could not be read from its storage.",
  target_gone: "The destination does not exist, or the account cannot see it.",
};

const NO_ANSWER: Record<Locale, string> = {
  ja: "連携先から応答がなく、届いたかどうかを確認できませんでした。",
  en: "The other service did not answer, so nobody knows whether this arrived.",
  vi: "Dịch vụ bên ngoài không phản hồi nên không thể xác nhận nội dung đã đến nơi hay chưa.",
};

/** What the system has noted about an attempt that didn't end well. */
export const systemRecord = (state: SendState, reason: string | null): string | null =>
  state === "unknown" ? NO_ANSWER.en : reason && (RECORDS[reason] ?? reason);

/** The application has words of its own for every reason, in the language on screen, but none for an open outcome. */
export const attemptDetail = (result: SendState, reason: string, locale: Locale): string =>
  result === "unknown" ? NO_ANSWER[locale] : reason;
