import { refusalOf } from "../../service/refusal";
import { interruptRecording } from "../continuity/interrupt-recording";
import type { Engine } from "../engine";
import type { RecordingController } from "../live-recording";
import { pauseRecording } from "./pause-recording";
import { reconfigure } from "./reconfigure";
import { resumeRecording } from "./resume-recording";

/** What the page can do with a recording that runs. */
export function createController(
  engine: Engine,
  { stop, abort }: Pick<RecordingController, "stop" | "abort">,
): RecordingController {
  const { clock, enough, handlers, lease, phase, route, savedSound, segments, session, sources, tap, words } =
    engine;
  return {
    get lifecycle() {
      return phase.lifecycle;
    },
    get nowMs() {
      return session.now();
    },
    get hasVideo() {
      return sources.hasVideo;
    },
    setMic: sources.setMic,
    connectSource: sources.connectSource,
    setMode: sources.setMode,
    reconfigure: (patch) => reconfigure(engine, patch),
    get connectionStatus() {
      return sources.connectionStatus;
    },
    subscribeConnectionStatus: sources.subscribeConnectionStatus,
    abort,
    handlePowerEvent(event) {
      if (phase.isOver) return;
      if (event === "resume") {
        clock.resume();
        if (phase.is("asleep")) phase.enter("interrupted");
      } else if (!phase.is("asleep")) {
        clock.suspend();
        interruptRecording(engine, "recording_interrupted");
        phase.enter("asleep");
      }
    },
    setLiveSharing: words.setSharing,
    get finalizeAudio() {
      return savedSound.isExpected ? () => savedSound.finish(Math.floor(tap.endMs)) : undefined;
    },
    get isRestKept() {
      // What is still on its way to its words lies on the disk only where the sound is saved.
      const hasSound = savedSound.isExpected || route.live === null;
      return hasSound && savedSound.isKept && segments.isKept;
    },
    pause: () => pauseRecording(engine),
    resume: () => resumeRecording(engine),
    keepWaiting() {
      if (!phase.is("interrupted", "asleep")) return;
      lease.post("interrupt").catch((error: unknown) => {
        if (refusalOf(error).kind === "conflict" && !phase.isOver)
          handlers.onError("recording_control_refused");
      });
    },
    stop,
    finishNow() {
      if (phase.isOver) enough.abort();
    },
  };
}
