import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { CaptureMode } from "./capture-mode";
import type { CaptureOptions } from "./capture-session";
import { openCaptureSources } from "./open-capture-sources";

class Track extends EventTarget {
  readyState = "live";
  enabled = true;
  constructor(
    readonly kind: string,
    readonly label: string,
  ) {
    super();
    tracks.push(this);
  }
  stop() {
    this.readyState = "ended";
  }
  async applyConstraints() {}
  /** As the platform does it, when the user or the system takes the source away. */
  end() {
    this.stop();
    this.dispatchEvent(new Event("ended"));
  }
}

class Stream extends EventTarget {
  constructor(private tracks: Track[] = []) {
    super();
  }
  getTracks = () => [...this.tracks];
  getAudioTracks = () => this.tracks.filter(({ kind }) => kind === "audio");
  getVideoTracks = () => this.tracks.filter(({ kind }) => kind === "video");
  addTrack(track: Track) {
    if (!this.tracks.includes(track)) this.tracks.push(track);
  }
  removeTrack(track: Track) {
    this.tracks = this.tracks.filter((other) => other !== track);
  }
}

/** Gives a frame whenever it is asked. */
class Processor {
  readable = new ReadableStream({
    pull: (controller) =>
      controller.enqueue({
        numberOfFrames: 2,
        copyTo: (samples: Float32Array) => samples.set([-0.5, 0.25]),
        close() {},
      }),
  });
}

let tracks: Track[];
const running = () => tracks.filter(({ readyState }) => readyState === "live").map(({ label }) => label);
const track = (label: string) => tracks.findLast((track) => track.label === label) as Track;

const mediaDevices = { getDisplayMedia: vi.fn(), getUserMedia: vi.fn(), enumerateDevices: vi.fn() };
/** Which microphones were asked for. */
const askedMics = () =>
  mediaDevices.getUserMedia.mock.calls.map(([{ audio }]) => audio.deviceId?.exact ?? audio);

beforeEach(() => {
  tracks = [];
  vi.useFakeTimers();
  vi.stubGlobal("MediaStream", Stream);
  vi.stubGlobal("MediaStreamTrackProcessor", Processor);
  vi.stubGlobal("navigator", { mediaDevices });
  mediaDevices.getDisplayMedia
    .mockReset()
    .mockImplementation(
      async () => new Stream([new Track("audio", "computer"), new Track("video", "picture")]),
    );
  mediaDevices.getUserMedia
    .mockReset()
    .mockImplementation(async () => new Stream([new Track("audio", "voice")]));
  mediaDevices.enumerateDevices.mockReset().mockResolvedValue([]);
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const heard = (session: { stream: MediaStream }) => session.stream.getAudioTracks().map(({ label }) => label);
const refuse = (name: string) => Promise.reject(new DOMException("", name));

/** An open session that notes what it tells. */
const start = async (mode: CaptureMode, options: CaptureOptions = {}) => {
  const told: unknown[] = [];
  const session = await openCaptureSources(mode, {
    ...options,
    onInterrupted: (code) => told.push(code),
    onSourceMuted: (muted) => told.push(muted),
  });
  return { session, told };
};

test("who has pressed the button is heard while the computer's sound is still being opened", async () => {
  let grant = (_display: Stream) => {};
  const granted = new Promise<Stream>((resolve) => {
    grant = resolve;
  });
  mediaDevices.getDisplayMedia.mockImplementation(() => granted);
  const opening = new Promise<MediaStream>((onHeard) => {
    void start("pc-and-mic", { onHeard });
  });
  // The platform gives it only while the press is fresh.
  expect(mediaDevices.getDisplayMedia).toHaveBeenCalled();
  const stream = await opening;
  expect(heard({ stream })).toEqual(["voice"]);
  grant(new Stream([new Track("audio", "computer"), new Track("video", "picture")]));
  await vi.waitFor(() => expect(heard({ stream })).toEqual(["voice", "computer"]));
});

test.each([
  ["NotAllowedError", "mic_blocked"],
  ["NotFoundError", "mic_not_found"],
  ["NotReadableError", "mic_busy"],
])("%s of the microphone is %s, and nothing stays open", async (name, code) => {
  mediaDevices.getUserMedia.mockImplementation(() => refuse(name));
  await expect(start("pc-and-mic")).rejects.toThrow(code);
  expect(running()).toEqual([]);
});

test("an online meeting that can't have the computer's sound says so, whatever the platform calls it", async () => {
  mediaDevices.getDisplayMedia.mockImplementation(() => refuse("NotAllowedError"));
  await expect(start("pc-and-mic")).rejects.toThrow("system_audio_missing");
  expect(running()).toEqual([]);
});

test("a display that was shared without its sound is closed again", async () => {
  mediaDevices.getDisplayMedia.mockImplementation(async () => new Stream([new Track("video", "picture")]));
  await expect(start("pc-only")).rejects.toThrow("system_audio_missing");
  expect(running()).toEqual([]);
});

test("a chosen microphone that is gone gives way to the default one, until it is chosen again", async () => {
  const onMicDeviceMissing = vi.fn();
  mediaDevices.getUserMedia.mockImplementation(({ audio }) =>
    audio.deviceId
      ? refuse("OverconstrainedError")
      : Promise.resolve(new Stream([new Track("audio", "voice")])),
  );
  const options = { micDeviceId: "headset", onMicDeviceMissing };
  const { session } = await start("mic-only", options);
  track("voice").end();
  await session.connectSource("mic", options);
  expect(askedMics()).toEqual(["headset", true, true]);
  expect(onMicDeviceMissing).toHaveBeenCalledTimes(1);
  await session.setMic(options);
  expect(onMicDeviceMissing).toHaveBeenCalledTimes(2);
});

test("the default microphone is opened as the device that it is", async () => {
  const input = (deviceId: string, groupId: string) => ({ kind: "audioinput", deviceId, groupId });
  mediaDevices.enumerateDevices.mockResolvedValue([
    input("default", "b"),
    input("desk", "a"),
    input("lap", "b"),
  ]);
  await start("mic-only");
  expect(askedMics()).toEqual(["lap"]);
});

test.each([
  [9_000, [true, false]],
  [10_000, [true, false, "source_mute"]],
])("a source that is mute for %i ms", async (ms, expected) => {
  const { told } = await start("mic-only");
  track("voice").dispatchEvent(new Event("mute"));
  vi.advanceTimersByTime(ms);
  track("voice").dispatchEvent(new Event("unmute"));
  vi.advanceTimersByTime(20_000);
  expect(told).toEqual(expected);
});

test("only a source in use interrupts when it ends, but every loss is told", async () => {
  const { session, told } = await start("pc-and-mic");
  const status = vi.fn();
  session.subscribeConnectionStatus(status);
  await session.setMode("mic-only");
  expect([heard(session), session.hasVideo, track("computer").enabled]).toEqual([["voice"], false, false]);
  track("picture").end();
  expect(told).toEqual([]);
  expect(status).toHaveBeenLastCalledWith({ display: false, mic: true });
  track("voice").end();
  expect(told).toEqual(["mic_ended"]);

  // Both are needed now, so both are opened again.
  await session.setMode("pc-and-mic");
  expect([heard(session), running()]).toEqual([
    ["computer", "voice"],
    ["computer", "picture", "voice"],
  ]);
});

test("another microphone takes over only once it is open", async () => {
  const { session } = await start("mic-only");
  mediaDevices.getUserMedia.mockImplementationOnce(() => refuse("NotReadableError"));
  await expect(session.setMic({ micDeviceId: "taken" })).rejects.toThrow("mic_busy");
  expect(running()).toEqual(["voice"]);
  mediaDevices.getUserMedia.mockImplementationOnce(async () => new Stream([new Track("audio", "headset")]));
  await session.setMic({ micDeviceId: "headset" });
  expect([heard(session), running()]).toEqual([["headset"], ["headset"]]);
});

test("a resting microphone stays closed until it is woken, then it is the one chosen last", async () => {
  const { session, told } = await start("pc-and-mic");
  await session.restMicrophone();
  expect([running(), heard(session), told]).toEqual([["computer", "picture"], ["computer"], []]);
  await session.setMic({ micDeviceId: "headset" });
  expect(running()).toEqual(["computer", "picture"]);
  await session.wakeMicrophone();
  expect(heard(session)).toEqual(["computer", "voice"]);
  expect(askedMics().at(-1)).toBe("headset");
});

test("stopping takes effect at once, whatever is being opened or still waits", async () => {
  const cancel = new AbortController();
  const { session } = await start("mic-only", { signal: cancel.signal });
  mediaDevices.getDisplayMedia.mockImplementation(async () => {
    cancel.abort();
    return new Stream([new Track("audio", "computer")]);
  });
  const outcomes = Promise.allSettled([session.setMode("pc-and-mic"), session.connectSource("display")]);
  expect((await outcomes).map((outcome) => "reason" in outcome && outcome.reason.message)).toEqual([
    "capture_stopped",
    "capture_stopped",
  ]);
  expect([running(), session.isActive(), heard(session)]).toEqual([[], false, []]);
});
