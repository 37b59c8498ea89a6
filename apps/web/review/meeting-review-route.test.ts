import { createApiClient } from "@rurove/api-client/create-client";
import { expect, test } from "vitest";
import { resumeRecordingPath } from "../lib/paths";
import { RedirectSignal } from "../navigation/signals";
import { registerApiClient } from "../service/registry";
import { MeetingReviewRoute } from "./meeting-review-route";

const ID = "0d000000-0000-4000-8000-000000000001";

test.each([
  ["recording", true, "stays"],
  ["recording", false, "leads on"],
  ["paused", true, "leads on"],
  ["interrupted", false, "leads on"],
  ["unknown", false, "leads on"],
  ["stopped", false, "stays"],
])(
  "the minutes' address of a recording that is %s, its page alive: %s, %s",
  async (state, isAlive, outcome) => {
    const session = { id: ID, source: "live", status: "recording" };
    const recording = { state, lease_active: isAlive, can_control: false };
    registerApiClient(
      createApiClient({
        baseUrl: "",
        fetch: async (url) =>
          Response.json(url.endsWith("/recording") ? recording : { session, versions: [] }),
      }),
    );
    const props = { params: Promise.resolve({ id: ID, locale: "ja" }), searchParams: Promise.resolve({}) };
    const answer = await Promise.resolve(MeetingReviewRoute(props)).catch((signal: unknown) => signal);
    const address = answer instanceof RedirectSignal ? answer.href : null;
    expect(address).toBe(outcome === "stays" ? null : resumeRecordingPath("ja", ID));
  },
);
