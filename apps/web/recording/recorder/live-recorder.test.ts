import { ApiClientError } from "@rurove/api-client/create-client";
import { listMinutesTemplates } from "@rurove/api-client/resources/templates";
import { renderHook } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { readActiveRecording } from "../../lib/active-recording";
import type { ConnectionStatus } from "../../recording-engine/capture/capture-session";
import { useAnswer } from "../../service/use-answer";
import { heardMode, isBusyWith, shownLifecycle } from "./live-state";
import { openRecorderBench, PLAN, sources } from "./testing/recorder-bench";
import { UNSEEN_MS } from "./what-can-be-done";

const earlySound = { elapsedMs: () => 0, handOver: vi.fn(), stop: vi.fn() };
vi.mock(import("../../recording-engine/pcm/early-sound"), () => ({ listenEarly: () => earlySound }));

let close = () => {};
const open = (...args: Parameters<typeof openRecorderBench>) => {
  const bench = openRecorderBench(...args);
  close = bench.close;
  const state = () => {
    const now = bench.recorder.state.getState();
    return { ...now, isStarting: isBusyWith(now, "starting"), isToggling: isBusyWith(now, "toggling") };
  };
  return { ...bench, state };
};
beforeEach(() => {
  vi.useFakeTimers({ shouldAdvanceTime: true });
  localStorage.clear();
  earlySound.stop.mockClear();
});
afterEach(() => {
  close();
  vi.unstubAllGlobals();
  vi.useRealTimers();
});
const MINUTE_MS = 60_000;
/** Until the next press counts. */
const press = async (toggle: () => Promise<void>) => {
  const pressed = toggle();
  await vi.advanceTimersByTimeAsync(UNSEEN_MS);
  await pressed;
};

test("a double click makes one recording", async () => {
  const { recorder, requests, startEngine, state } = open();
  await Promise.all([recorder.start(PLAN), recorder.start(PLAN)]);
  expect(startEngine).toHaveBeenCalledOnce();
  expect(requests.filter((request) => request === "POST sessions")).toHaveLength(1);
  expect(state()).toMatchObject({ phase: "recording", lifecycle: "recording", isStarting: false });
  expect(readActiveRecording()).toBe("m1");
});

test.each([
  ["the folder", [], "folderGone"],
  ["the earlier meeting", [{ id: PLAN.folderId }], "earlierMeetingGone"],
])("a meeting is recorded although others have taken away %s", async (_name, projects, text) => {
  const { recorder, news, state } = open({
    "POST sessions": [{ status: 404 }, { id: "m1" }],
    "GET projects": { projects },
    "POST projects/personal": { id: "own" },
  });
  await recorder.start(PLAN);
  expect([state().phase, news]).toEqual(["recording", [{ text }]]);
});

test("a start that is given up leaves no meeting behind, at whatever moment that is", async () => {
  let answer = (_meeting: object) => {};
  const { recorder, requests, startEngine, state } = open({
    "POST sessions": () =>
      new Promise<object>((resolve) => {
        answer = resolve;
      }),
  });
  const starting = recorder.start(PLAN);
  await vi.waitFor(() => expect(requests).toContain("POST sessions"));
  expect(await recorder.stopToLeave()).toBe(true);
  answer({ id: "m1" });
  await starting;
  expect(requests.at(-1)).toBe("POST sessions/m1/cancel-start");
  expect(startEngine).not.toHaveBeenCalled();
  expect(state().phase).toBe("ended");
});

test("a second press on pause or resume means the first", async () => {
  const { recorder, state } = open();
  await recorder.start(PLAN);
  for (const lifecycle of ["paused", "recording"]) {
    const pressed = recorder.togglePause();
    await vi.advanceTimersByTimeAsync(1000);
    await recorder.togglePause();
    expect(state().lifecycle).toBe(lifecycle);
    await vi.advanceTimersByTimeAsync(UNSEEN_MS);
    await pressed;
  }
});

test("a pause that the engine refused is no pause", async () => {
  const { recorder, engine, state } = open();
  await recorder.start(PLAN);
  engine.controller.pause.mockResolvedValueOnce(undefined);
  await press(recorder.togglePause);
  expect(state()).toMatchObject({ lifecycle: "recording", isToggling: false });
  engine.enter("interrupted");
  await press(recorder.togglePause);
  expect(engine.controller.resume).toHaveBeenCalledOnce();
  expect(state().lifecycle).toBe("recording");
});

test("a pause whose connection was cut short is told apart from one that has kept it to the end", async () => {
  const { recorder, engine, state } = open();
  await recorder.start(PLAN);
  for (const [keptMs, isKnown] of [
    [5 * MINUTE_MS, true],
    [1 * MINUTE_MS, false],
  ] as const) {
    engine.enter("pausing");
    engine.handlers.onPauseWindow?.(Date.now() + 5 * MINUTE_MS);
    engine.enter("paused");
    await vi.advanceTimersByTimeAsync(keptMs);
    engine.handlers.onPauseWindow?.(null);
    expect(state().pauseWindowUntil !== null).toBe(isKnown);
    engine.enter("recording");
  }
});

test("what can't be saved is kept until it can", async () => {
  const { recorder, engine, state } = open();
  await recorder.start(PLAN);
  engine.controller.stop.mockRejectedValueOnce(new Error("transcript_save_failed"));
  expect(await recorder.stop()).toBe(false);
  // A code that only this page knows would help nobody.
  expect(state()).toMatchObject({ phase: "failed", saveFailure: { of: "transcript", code: null } });
  expect(state().controller).not.toBeNull();
  expect(engine.controller.finalizeAudio).toHaveBeenCalledOnce();
  expect(await recorder.retryStop()).toBe(true);
  expect(state()).toMatchObject({ phase: "ended", controller: null, review: { minutes: null } });
});

test.each([
  ["is saved once that is back, when it was stopped without the network", "reconnecting", "ended"],
  ["waits for its member, when something else was wrong", "recording", "failed"],
] as const)("what can't be saved %s", async (_, lifecycle, phase) => {
  const { recorder, engine, state } = open();
  await recorder.start(PLAN);
  engine.enter(lifecycle);
  engine.controller.stop.mockRejectedValueOnce(new Error("transcript_save_failed"));
  await recorder.stop();
  engine.handlers.onReached?.();
  await vi.waitFor(() => expect(state()).toMatchObject({ phase, busy: [] }));
});

test("what the page couldn't read without the network is asked anew once the meeting has ended", async () => {
  const { recorder, requests } = open({ "GET templates/minutes": { status: 500 } });
  const { result } = renderHook(() => useAnswer(listMinutesTemplates));
  await vi.waitFor(() => expect(result.current.isError).toBe(true));
  await recorder.start(PLAN);
  await recorder.stop();
  expect(requests.filter((request) => request === "GET templates/minutes")).toHaveLength(2);
});

test("whoever stops right after the network has gone is told what the saving waits for", async () => {
  const { recorder, engine, state } = open();
  await recorder.start(PLAN);
  engine.handlers.onReached?.();
  engine.controller.stop.mockReturnValueOnce(new Promise(() => {}));
  void recorder.stop();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(state().outageSince).toBeNull();
  await vi.advanceTimersByTimeAsync(15_000);
  expect(state().outageSince).not.toBeNull();
  engine.handlers.onReached?.();
  expect(state().outageSince).toBeNull();
});

test("whoever loses the recording to another screen is told so, and keeps its sound", async () => {
  const { recorder, engine, state } = open();
  await recorder.start(PLAN);
  engine.enter("interrupted");
  engine.handlers.onError("recording_control_refused");
  await vi.waitFor(() => expect(state().error).toBe("recording_control_conflict"));
  const refusal = new ApiClientError(409, "conflict", "");
  engine.controller.stop.mockRejectedValueOnce(new Error("transcript_save_failed", { cause: refusal }));
  await recorder.stop();
  expect(state().saveFailure).toEqual({ of: "transcript", code: "recording_control_conflict" });
  recorder.discardUnsaved();
  expect(engine.controller.abort).toHaveBeenCalledExactlyOnceWith("left");
});

test("a meeting that another screen has ended goes on with its minutes for whoever stops it here", async () => {
  const { recorder, engine, state } = open({ "GET sessions/m1/recording": { state: "stopped" } });
  await recorder.start(PLAN);
  const refusal = new ApiClientError(409, "conflict", "");
  engine.controller.stop.mockRejectedValueOnce(refusal);
  expect(await recorder.stop()).toBe(true);
  expect(state()).toMatchObject({ phase: "ended", saveFailure: null, review: { minutes: null } });
  expect(engine.controller.finalizeAudio).toHaveBeenCalledOnce();
});

test("sound that could not be sent is sent again, without ending the meeting twice", async () => {
  const { recorder, engine, requests, state } = open();
  await recorder.start(PLAN);
  engine.controller.finalizeAudio.mockRejectedValueOnce(new Error("offline"));
  expect(await recorder.stop()).toBe(false);
  expect(state()).toMatchObject({ phase: "failed", saveFailure: { of: "audio" } });
  await recorder.retryStop();
  expect(state().phase).toBe("ended");
  expect(requests.filter((request) => request.endsWith("/end"))).toHaveLength(1);
});

test("where nothing was heard, no sound is missing", async () => {
  const { recorder, engine, state } = open();
  await recorder.start(PLAN);
  engine.controller.finalizeAudio.mockRejectedValueOnce(new Error("audio_capture_empty"));
  expect(await recorder.stop()).toBe(true);
  expect(state()).toMatchObject({ phase: "ended", saveFailure: null });
});

test.each([
  ["the service still takes the recording for running", [{ status: 409 }, { status: "stopped" }], {}, 2],
  ["the request that ends the meeting fails once", [{ status: 500 }, { status: "stopped" }], {}, 1],
  [
    "that request is refused, for a meeting that is finished",
    [{ status: 500 }],
    { "GET sessions/m1/recording": { state: "stopped", session_status: "ready" } },
    1,
  ],
])("stops although %s", async (_, end, more, stops) => {
  const { recorder, engine, state } = open({ "POST sessions/m1/end": end, ...more });
  await recorder.start(PLAN);
  expect(await recorder.stop()).toBe(true);
  expect(engine.controller.stop).toHaveBeenCalledTimes(stops);
  expect(state().phase).toBe("ended");
  expect(readActiveRecording()).toBeNull();
});

test("a meeting that is left just as the service accepts its stop is ended all the same", async () => {
  const { recorder, engine, requests, openReview } = open();
  await recorder.start(PLAN);
  engine.controller.stop.mockImplementationOnce(async () => recorder.leaveRest());
  expect(await recorder.stop()).toBe(true);
  expect(requests.filter((request) => request.endsWith("/end"))).toHaveLength(1);
  expect(engine.controller.finalizeAudio).not.toHaveBeenCalled();
  expect(openReview).not.toHaveBeenCalled();
});

test("a meeting that could not be ended is no saved one, and can be ended again", async () => {
  const { recorder, engine, state } = open({
    "POST sessions/m1/end": [...Array(4).fill({ status: 500 }), { status: "stopped" }],
    // The recorder has stopped, but not the meeting.
    "GET sessions/m1/recording": { state: "stopped", session_status: "recording" },
  });
  await recorder.start(PLAN);
  expect(await recorder.stop()).toBe(false);
  expect(state()).toMatchObject({ phase: "failed", saveFailure: { of: "transcript", code: "refused" } });
  expect(readActiveRecording()).toBe("m1");
  expect(await recorder.retryStop()).toBe(true);
  expect(engine.controller.stop).toHaveBeenCalledOnce();
  expect(state()).toMatchObject({ phase: "ended", saveFailure: null });
});

test("a saved meeting that can't be shown here is shown by its own page", async () => {
  const { recorder, openReview, state } = open({ "GET minutes/m1/review": { status: 500 } });
  await recorder.start(PLAN);
  expect(await recorder.stop()).toBe(true);
  expect(state()).toMatchObject({ phase: "ended", saveFailure: null });
  expect(openReview).toHaveBeenCalledExactlyOnceWith("m1");
});

const unreachable = () => Promise.reject(new TypeError("Failed to fetch"));

test.each([
  [{ status: 403, key: "seat.required" }, "seat_required"],
  [{ status: 403, key: "stt_minutes.exhausted" }, "stt_minutes_exhausted"],
  [{ status: 403, key: "stt_minutes.grace_ended" }, "stt_minutes_exhausted"],
  [{ status: 409 }, "recording_other_active"],
  [Array(4).fill({ status: 500 }), "refused"],
  [Array(4).fill(unreachable), "service_unreachable"],
])("a start refused with %o says why and can be tried again", async (refusal, error) => {
  const { recorder, requests, state } = open({ "POST sessions": [refusal, { id: "m1" }].flat() });
  await recorder.start(PLAN);
  expect(state()).toMatchObject({ phase: "setup", isStarting: false, error });
  expect(requests.at(-1)).toBe("POST sessions");
  expect(earlySound.stop).toHaveBeenCalledOnce();
  await recorder.start(PLAN);
  expect(state()).toMatchObject({ phase: "recording", error: null });
});

test("a meeting whose recording doesn't begin is taken back", async () => {
  const { recorder, requests, startEngine, state } = open();
  startEngine.mockRejectedValueOnce(new Error("source_ended"));
  await recorder.start(PLAN);
  expect(state()).toMatchObject({ phase: "setup", error: "source_ended" });
  expect(requests.at(-1)).toBe("POST sessions/m1/cancel-start");
});

test("without a microphone the computer's sound is offered, until there is one", async () => {
  sources.microphone = "mic_not_found";
  const { recorder, state } = open();
  await recorder.chooseMode("pc-and-mic");
  expect(state()).toMatchObject({ mode: "pc-only", micFallback: "mic_not_found", isStartPanelOpen: true });
  sources.microphone = "ready";
  await recorder.retryMicrophone();
  expect(state()).toMatchObject({ mode: "pc-and-mic", micFallback: null, isMicWanted: false });
});

test("the kind of meeting that is chosen already is connected when it is pressed", async () => {
  const { recorder, state } = open();
  const { mode } = state();
  await recorder.chooseMode(mode);
  expect(recorder.preparation.getState().ready).toBe(true);
});

test("what was opened before the start is closed with the page", async () => {
  const { recorder } = open();
  const isOpen = () => recorder.preparation.getState().ready;
  await recorder.chooseMode("pc-and-mic");
  expect(isOpen()).toBe(true);
  window.dispatchEvent(new Event("pagehide"));
  expect(isOpen()).toBe(false);
});

test("a source that is connected at the second try is told once", async () => {
  const { recorder, engine, news } = open();
  await recorder.start(PLAN);
  engine.controller.setMode.mockRejectedValueOnce(new Error("display_ended"));
  engine.controller.connectSource.mockRejectedValueOnce(new Error("mic_busy"));
  await recorder.chooseMode("pc-only");
  await recorder.retryConnection(news.at(-1)?.retry);
  await recorder.connectSource("mic");
  await recorder.retryConnection(news.at(-1)?.retry);
  expect(news.map(({ text }) => text)).toEqual([
    "sourceSwitchFailed",
    "sourceSwitched",
    "sourceSwitchFailed",
    "audioConnected_mic",
  ]);
});

test("an interruption left alone ends after an hour, and a sign of life gives another", async () => {
  const { recorder, engine, state } = open();
  await recorder.start(PLAN);
  engine.enter("interrupted");
  await vi.advanceTimersByTimeAsync(50 * MINUTE_MS);
  recorder.extendHold();
  expect(engine.controller.keepWaiting).toHaveBeenCalledOnce();
  await vi.advanceTimersByTimeAsync(59 * MINUTE_MS);
  expect(state().phase).toBe("recording");
  await vi.advanceTimersByTimeAsync(2 * MINUTE_MS);
  expect(state()).toMatchObject({ phase: "ended", stopReason: "pause_timeout" });
});

test("a lost connection ends nothing, and stands still only when there is no room for what is said", async () => {
  const { recorder, engine, state } = open();
  await recorder.start(PLAN);
  engine.enter("reconnecting");
  engine.handlers.onHeldAudio?.("holding");
  await vi.advanceTimersByTimeAsync(70 * MINUTE_MS);
  expect(state().phase).toBe("recording");
  expect(shownLifecycle(state())).toBe("recording");
  engine.handlers.onHeldAudio?.("full");
  await vi.advanceTimersByTimeAsync(10 * MINUTE_MS);
  expect(shownLifecycle(state())).toBe("interrupted");
  // A press asks for the recording, not for a pause.
  await press(recorder.togglePause);
  expect(engine.controller.pause).not.toHaveBeenCalled();
});

test("silence ends a recording, a pause or a low voice doesn't", async () => {
  const { recorder, engine, state } = open();
  await recorder.start(PLAN);
  await vi.advanceTimersByTimeAsync(14 * MINUTE_MS);
  engine.handlers.onLevel(0.07);
  await vi.advanceTimersByTimeAsync(14 * MINUTE_MS);
  await press(recorder.togglePause);
  await vi.advanceTimersByTimeAsync(20 * MINUTE_MS);
  await press(recorder.togglePause);
  await vi.advanceTimersByTimeAsync(14 * MINUTE_MS);
  expect(state().phase).toBe("recording");
  await vi.advanceTimersByTimeAsync(2 * MINUTE_MS);
  expect(state()).toMatchObject({ phase: "ended", stopReason: "silence" });
});

test("nothing ends because somebody sets the computer's clock", async () => {
  const { recorder, engine, state } = open();
  await recorder.start(PLAN);
  engine.handlers.onSttGrace?.({ endsAt: "2026-09-17T05:00:00Z", secondsLeft: 3000 });
  await press(recorder.togglePause);
  vi.setSystemTime(Date.now() + 180 * MINUTE_MS);
  await vi.advanceTimersByTimeAsync(2000);
  expect(state()).toMatchObject({ phase: "recording", elapsedMs: 0 });
});

test("the clock is that of the meeting, looked at right after every whole second, and never goes back", async () => {
  const { recorder, engine, state } = open();
  engine.nowMs = () => 24_700 + performance.now() - startedAt;
  const startedAt = performance.now();
  await recorder.start(PLAN);
  expect(state().elapsedMs).toBe(24_700);
  await vi.advanceTimersByTimeAsync(3000);
  expect(state().elapsedMs).toBe(27_000);
  // A pause begins where the last sound has ended.
  engine.nowMs = () => 26_900;
  await press(recorder.togglePause);
  await vi.advanceTimersByTimeAsync(3000);
  expect(state().elapsedMs).toBe(27_000);
  engine.nowMs = () => 27_999;
  const look = vi.fn();
  recorder.state.subscribe(look);
  await vi.advanceTimersByTimeAsync(3000);
  expect(look.mock.calls.length).toBeLessThan(10);
});

test("the last minutes of the month end the recording", async () => {
  const { recorder, engine, state } = open();
  await recorder.start(PLAN);
  engine.handlers.onSttGrace?.({ endsAt: "2026-09-17T05:00:00Z", secondsLeft: 90 });
  await vi.advanceTimersByTimeAsync(80_000);
  expect(state().phase).toBe("recording");
  await vi.advanceTimersByTimeAsync(12_000);
  expect(state()).toMatchObject({ phase: "ended", stopReason: "quota_grace" });
});

test("changes that come together renew the recognition once", async () => {
  const { recorder, engine, news } = open();
  await recorder.start(PLAN);
  recorder.reconfigure({ sourceLanguage: "en" });
  await vi.advanceTimersByTimeAsync(500);
  recorder.reconfigure({ context: "Budget" });
  recorder.reconfigure({ sourceLanguage: "vi" });
  await vi.advanceTimersByTimeAsync(700);
  expect(engine.controller.reconfigure.mock.calls).toEqual([[{ sourceLanguage: "vi", context: "Budget" }]]);
  expect(news).toEqual([{ text: "applied" }]);
});

test.each([
  ["reconnecting", "applied"],
  ["paused", "appliedOnResume"],
] as const)("whoever changes the language while %s is told when it counts: %s", async (lifecycle, text) => {
  const { recorder, engine, news } = open();
  await recorder.start(PLAN);
  engine.enter(lifecycle);
  recorder.reconfigure({ sourceLanguage: "en" });
  await vi.advanceTimersByTimeAsync(700);
  expect(news).toEqual([{ text }]);
});

test("a pause closes the microphone, and it stays an online meeting", async () => {
  const { recorder, engine, state } = open();
  let connect = (_status: ConnectionStatus) => {};
  engine.controller.subscribeConnectionStatus = (listener) => {
    connect = listener;
    return () => {};
  };
  await recorder.chooseMode("pc-and-mic");
  await recorder.start(PLAN);
  connect({ display: true, mic: true });
  engine.enter("pausing");
  connect({ display: true, mic: false });
  engine.enter("paused");
  expect(heardMode(state())).toBe("pc-and-mic");
  engine.enter("recording");
  expect(heardMode(state())).toBe("pc-only");
});

test("a microphone that is gone is neither shown nor remembered as chosen", async () => {
  const { recorder, engine, state, news } = open();
  await recorder.start(PLAN);
  engine.controller.setMic.mockImplementationOnce(async (options?: { onMicDeviceMissing?: () => void }) =>
    options?.onMicDeviceMissing?.(),
  );
  await recorder.changeMicrophone({ micDeviceId: "usb" });
  expect(state().micDeviceId).toBeNull();
  expect(localStorage.getItem("dk.live.micDeviceId")).toBeNull();
  expect(news).toEqual([{ text: "micFellBackToDefault" }]);
});

test("a microphone that comes back is heard again, and one that doesn't is no news", async () => {
  const mediaDevices = new EventTarget();
  vi.stubGlobal("navigator", Object.create(navigator, { mediaDevices: { value: mediaDevices } }));
  const { recorder, engine, news } = open();
  engine.controller.subscribeConnectionStatus = (listener) => {
    listener({ display: true, mic: false });
    return () => {};
  };
  await recorder.start(PLAN);
  engine.controller.connectSource.mockRejectedValueOnce(new Error("mic_not_found"));
  for (const expected of [[], [{ text: "audioConnected_mic" }]]) {
    mediaDevices.dispatchEvent(new Event("devicechange"));
    await vi.advanceTimersByTimeAsync(0);
    expect(news).toEqual(expected);
  }
  await press(recorder.togglePause);
  await press(recorder.togglePause);
  expect(engine.controller.connectSource).toHaveBeenCalledTimes(3);
});
