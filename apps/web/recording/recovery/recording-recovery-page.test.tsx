import { createApiClient } from "@rurove/api-client/create-client";
import type { RecordingRecoveryInfo } from "@rurove/api-client/resources/recording";
import type { EndSessionResult, NewSessionContext } from "@rurove/api-client/resources/sessions";
import { act, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { commonMessagesJa } from "../../messages/ja/common";
import { getAppLocation, navigateTo } from "../../navigation/hash-router";
import { NotFoundSignal } from "../../navigation/signals";
import { registerApiClient } from "../../service/registry";
import { ErrorBoundary } from "../../ui";
import { renderKit } from "../../ui/testing/render-kit";
import { RecordingRecoveryPage } from "./recording-recovery-page";

const transcribed = vi.hoisted(() => new Set<string>());
vi.mock("../../recording-engine/transcribe-kept-sound", async (original) => ({
  ...(await original<object>()),
  isTranscribing: (sessionId: string) => transcribed.has(sessionId),
}));

const { live, incident } = commonMessagesJa;
const texts = live.lifecycle;
const INTERRUPTED: RecordingRecoveryInfo = {
  session_id: "m1",
  project_id: "f1",
  title: "Weekly",
  context: null,
  time_offset_ms: 60_000,
  transcript_incomplete: false,
  transcript_count: 3,
  state: "interrupted",
  stop_reason: null,
  session_status: "recording",
  can_control: true,
  lease_active: false,
  recorder_seen_at: null,
};

let recording: RecordingRecoveryInfo | null;
let end: Partial<EndSessionResult> | { error: string; code: number };
const user = userEvent.setup({ advanceTimers: (ms) => vi.advanceTimersByTime(ms) });
const button = (name: string) => screen.getByRole<HTMLButtonElement>("button", { name });

function showPage() {
  navigateTo("/ja/meetings/new?resume=m1");
  renderKit(
    <ErrorBoundary failure={({ message }) => message}>
      <RecordingRecoveryPage sessionId="m1" projects={[]} newContext={{} as NewSessionContext} />
    </ErrorBoundary>,
  );
}

async function openPage(changes: Partial<RecordingRecoveryInfo> = {}) {
  recording = { ...INTERRUPTED, ...changes };
  showPage();
  await screen.findByRole("heading", { name: "Weekly" });
}

beforeEach(() => {
  vi.useFakeTimers({ shouldAdvanceTime: true });
  const client = createApiClient({
    baseUrl: "",
    async fetch(_, { method }) {
      if (method === "GET") return Response.json(recording ?? {}, { status: recording ? 200 : 404 });
      if ("error" in end) return Response.json({ error: { code: end.error } }, { status: end.code });
      return Response.json(end);
    },
  });
  registerApiClient(client);
});
afterEach(() => vi.useRealTimers());

test("only whoever began a recording can go on with it", async () => {
  await openPage({ can_control: false });
  screen.getByText(texts.creatorOnly);
  expect(screen.queryAllByRole("button")).toEqual([]);
  expect(screen.queryByText(texts.recoveryBody)).toBeNull();
});

test("a recording that the member may not see is like one that doesn't exist", async () => {
  vi.spyOn(console, "error").mockReturnValue();
  recording = null;
  showPage();
  await screen.findByText(new NotFoundSignal().message);
});

test("a recording that another page still holds can be had as soon as that is gone", async () => {
  await openPage({ lease_active: true, state: "recording" });
  expect(button(texts.resumeRecording).disabled).toBe(true);
  recording = { ...INTERRUPTED, state: "recording" };
  await act(() => vi.advanceTimersByTimeAsync(5000));
  expect(button(texts.resumeRecording).disabled).toBe(false);
  screen.getByText(texts.recoveryState.interrupted);
});

test("the last words that this computer still fetches hold up only who would do without them", async () => {
  transcribed.add("m1");
  await openPage({ lease_active: true, state: "recording" });
  transcribed.clear();
  screen.getByText(texts.outage.coming);
  expect(button(texts.resumeRecording).disabled).toBe(false);
  expect(button(texts.finishSaved).disabled).toBe(true);
});

test("a meeting that has ended meanwhile has its own page", async () => {
  await openPage({ state: "stopped", session_status: "ready" });
  expect(getAppLocation().pathname).toBe("/ja/meetings/m1/review");
});

test.each([
  [{ status: "generating" }, {}, null],
  [{ status: "stopped" }, { transcript_count: 0 }, live.noTranscript],
  [{ status: "failed", failure_reason: "minutes_service_unconfigured" }, {}, live.generationNotConfigured],
  [{ status: "failed" }, {}, texts.generationFailed],
  [{ error: "conflict", code: 409 }, {}, texts.alreadyRunning],
  [{ error: "internal_error", code: 500 }, {}, texts.completionUnconfirmed],
  [{ error: "incident.blocked", code: 503 }, {}, incident.blocked],
] as const)("finished with what was saved: %o %o", async (answer, changes, message) => {
  end = answer;
  await openPage(changes);
  await user.click(button(texts.finishSaved));
  // By key: here every press has the same spot, and a second one there answers no question.
  await user.keyboard("{Tab}{Enter}");
  if (message) await screen.findByText(message);
  else await vi.waitFor(() => expect(getAppLocation().pathname).toBe("/ja/meetings/m1/review"));
});
