// @vitest-environment node
import { ApiClientError } from "@rurove/api-client/create-client";
import { expect, it } from "vitest";
import { LocalApiError, SignInPendingError } from "./local-api-error";
import { mayPass, refusalOf } from "./refusal";

const keyed = (status: number, message_key: string, more: object = {}) =>
  new ApiClientError(status, message_key, "", { message_key, ...more });

it.each([
  [keyed(403, "seat.required"), { kind: "seatRequired", status: 403 }],
  [keyed(403, "llm_credits.exhausted"), { kind: "creditsUsedUp" }],
  [{ status: 403, details: { message_key: "stt_minutes.grace_ended" } }, { kind: "graceOver" }],
  [
    keyed(409, "stt_minutes.insufficient", { minutes_left: 0, minutes_needed: 9 }),
    { kind: "tooFewMinutes", left: 0, needed: 9 },
  ],
  [keyed(409, "stt_minutes.insufficient"), { kind: "conflict" }],
  [new ApiClientError(503, "incident.blocked", ""), { kind: "incident" }],
  [new ApiClientError(503, "service_unavailable", ""), { kind: "unavailable" }],
  [new ApiClientError(409, "conflict", ""), { kind: "conflict", code: "conflict", key: null }],
  [
    new ApiClientError(422, "validation_error", "", [{ type: "blank" }]),
    { kind: "invalid", faults: [{ type: "blank" }] },
  ],
  [new ApiClientError(400, "bad_request", ""), { kind: "notUnderstood" }],
  [
    new ApiClientError(429, "share.rate_limited", "", { retry_after: 60 }),
    { kind: "tooMany", retryAfterSeconds: 60 },
  ],
  [new ApiClientError(401, "unauthorized", ""), { kind: "signedOut" }],
  [new LocalApiError("session_stale"), { kind: "signedOut", status: null }],
  [new LocalApiError("file_unreadable"), { kind: "unreadableFile" }],
  [new LocalApiError("operation_timeout"), { kind: "noAnswer", hasTimedOut: true }],
  [new SignInPendingError(), { kind: "noAnswer", hasTimedOut: false }],
  [new DOMException("", "TimeoutError"), { kind: "noAnswer", hasTimedOut: true, code: "internal_error" }],
  [undefined, { kind: "noAnswer" }],
])("tells why a request failed: %o", (error, refusal) => {
  expect(refusalOf(error)).toMatchObject(refusal);
});

it("knows what may pass by itself", () => {
  const answers = [502, 503, 429, 409, 404].map((status) => new ApiClientError(status, "", ""));
  expect(answers.map((error) => mayPass(refusalOf(error)))).toEqual([true, true, true, false, false]);
});
