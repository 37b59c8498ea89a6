import { ApiClientError } from "@rurove/api-client/create-client";
import { expect, test } from "vitest";
import { createTranslator } from "../messages";
import { LocalApiError } from "../service/local-api-error";
import { importRefusal } from "./import-refusal";

const texts = {
  t: createTranslator("en", "common.fileImport"),
  minutes: createTranslator("en", "common.sttMinutes"),
  incident: createTranslator("en", "common.incident"),
  seat: createTranslator("en", "orgAdmin.memberSeat"),
};
const { t, minutes, incident, seat } = texts;
const refused = (status: number, { code = "refused", message = "", details = {} } = {}) =>
  new ApiClientError(status, code, message, details);

test.each<[string, unknown, number, string]>([
  ["no seat", refused(403, { details: { message_key: "seat.required" } }), 0, seat("missing.import")],
  [
    "too few minutes",
    refused(409, {
      details: { message_key: "stt_minutes.insufficient", minutes_left: 0, minutes_needed: 62 },
    }),
    0,
    minutes("insufficient", { left: 0, needed: 62 }),
  ],
  [
    "something else that is used up",
    refused(403, { details: { message_key: "llm_credits.exhausted" } }),
    0,
    t("notAvailable"),
  ],
  ["an incident", refused(503, { code: "incident.blocked" }), 0, incident("blocked")],
  ["a foreign folder", refused(404), 0, t("notAvailable")],
  [
    "a broken line",
    refused(422, { message: "Unreadable time at line 12" }),
    0,
    `${t("invalidFile")} ${t("lineError", { line: "12" })}`,
  ],
  ["a deadline of 12 seconds", refused(422, { message: "No deadline 12" }), 0, t("invalidFile")],
  ["a failure at once", refused(500), 3000, t("serviceError")],
  ["a failure after a long upload", refused(500), 12_000, t("connectionLost")],
  ["no answer", new LocalApiError("transport_unavailable"), 0, t("connectionLost")],
  ["an ended session", new LocalApiError("session_stale"), 0, t("signInAgain")],
  ["a file that is gone", new LocalApiError("file_unreadable"), 0, t("invalidFile")],
])("%s says what is the matter", (_, error, elapsedMs, text) => {
  expect(importRefusal(error, elapsedMs, texts).text).toBe(text);
});
