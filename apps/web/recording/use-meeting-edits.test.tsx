import { createApiClient } from "@rurove/api-client/create-client";
import { act, renderHook } from "@testing-library/react";
import { expect, test } from "vitest";
import { createStore } from "../lib/store";
import type { MeetingDraft } from "../recording-parts/start-form/use-meeting-draft";
import { registerApiClient } from "../service/registry";
import { Texts } from "../ui/testing/render-kit";
import type { LiveRecorder } from "./recorder/create-live-recorder";
import { useMeetingEdits } from "./use-meeting-edits";

test.each([
  ["before the start", { phase: "setup" }, { phase: "setup" }, false],
  [
    "while it starts",
    { phase: "setup", busy: ["starting"] },
    { phase: "recording", sessionId: "m1", busy: [] },
    true,
  ],
  [
    "while a start runs that fails",
    { phase: "setup", busy: ["starting"] },
    { phase: "setup", sessionId: "m1", busy: [] },
    false,
  ],
  ["when it could not be saved", { phase: "failed", sessionId: "m1" }, {}, true],
])("a name given %s", async (_, before, after, isSent) => {
  const sent: unknown[] = [];
  const client = createApiClient({
    baseUrl: "",
    async fetch(url, { body }) {
      sent.push([url, JSON.parse(String(body))]);
      return Response.json({});
    },
  });
  registerApiClient(client);
  const state = createStore<object>({ busy: [], sessionId: "", ...before });
  const names: string[] = [];
  const meeting = { title: "Old", setTitle: (name: string) => names.push(name) };
  const recorder = { state } as unknown as LiveRecorder;
  const { result } = renderHook(
    () => useMeetingEdits(client, recorder, meeting as unknown as MeetingDraft, () => {}, null),
    { wrapper: Texts },
  );
  const answer = result.current.rename("New");
  await act(async () => state.set(after));
  expect(await answer).toBe(true);
  expect(names).toEqual(["New"]);
  expect(sent).toEqual(isSent ? [["/api/v1/sessions/m1", { title: "New" }]] : []);
});
