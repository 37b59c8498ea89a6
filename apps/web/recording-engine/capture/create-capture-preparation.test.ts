import { beforeEach, expect, test, vi } from "vitest";
import { isBlockingMicError } from "./capture-errors";
import type { CaptureMode } from "./capture-mode";
import type { CaptureOptions, CaptureSession } from "./capture-session";
import { createCapturePreparation } from "./create-capture-preparation";

/** What a platform refuses when a mode is asked for. */
let refused: Partial<Record<CaptureMode, string>>;
let sessions: CaptureSession[];

const open = vi.fn(async (wanted: CaptureMode, options?: CaptureOptions) => {
  const refusal = refused[wanted];
  const isMicMissing = isBlockingMicError(refusal) && options?.onMicUnavailable !== undefined;
  if (isMicMissing) options?.onMicUnavailable?.(refusal);
  else if (refusal) throw new Error(refusal);
  const mode = isMicMissing ? "pc-only" : wanted;
  let isActive = true;
  const session = {
    mode,
    isActive: () => isActive,
    get connectionStatus() {
      return { display: this.mode !== "mic-only", mic: this.mode !== "pc-only" };
    },
    async setMode(next: CaptureMode) {
      if (refused[next]) throw new Error(refused[next]);
      this.mode = next;
    },
    stop() {
      isActive = false;
    },
  };
  sessions.push(session as unknown as CaptureSession);
  return session as unknown as CaptureSession;
});

let preparation: ReturnType<typeof createCapturePreparation>;
beforeEach(() => {
  refused = {};
  sessions = [];
  open.mockClear();
  preparation = createCapturePreparation(open);
});
const active = () => sessions.filter((session) => session.isActive()).map(({ mode }) => mode);

test.each([
  ["both sources", {}, true, ["pc-and-mic"], null],
  ["no microphone to be had", { "pc-and-mic": "mic_blocked" }, "mic_blocked", ["pc-only"], null],
  ["a microphone that ended", { "pc-and-mic": "source_ended" }, false, [], "source_ended"],
  ["no computer sound", { "pc-and-mic": "system_audio_missing" }, false, [], "system_audio_missing"],
] as const)("an online meeting with %s", async (_, refusals, answer, remaining, error) => {
  refused = refusals;
  expect(await preparation.prepareOnline()).toBe(answer);
  expect(active()).toEqual(remaining);
  expect(preparation.getState()).toEqual({ ready: remaining.length > 0, busy: false, error });
});

test("an online meeting without a microphone keeps the computer's sound that was open already", async () => {
  await preparation.prepare("pc-only");
  refused = { "pc-and-mic": "mic_busy" };
  expect(await preparation.prepareOnline()).toBe("mic_busy");
  expect([active(), open.mock.calls.length]).toEqual([["pc-only"], 1]);
});

test("a session that opens after it was given up is stopped", async () => {
  const opening = preparation.prepare("mic-only");
  preparation.release();
  expect(await opening).toBe(false);
  expect([active(), preparation.getState()]).toEqual([[], { ready: false, busy: false, error: null }]);
});

test("a lost source is told and gives the others free", async () => {
  await preparation.prepare("mic-only");
  open.mock.calls[0]?.[1]?.onInterrupted?.("mic_ended");
  expect([active(), preparation.getState()]).toEqual([[], { ready: false, busy: false, error: "mic_ended" }]);
});

test("what was taken over outlives the preparation", async () => {
  await preparation.prepare("mic-only");
  const session = preparation.take();
  preparation.release();
  expect([session?.isActive(), preparation.take()]).toEqual([true, null]);
});
