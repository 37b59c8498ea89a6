import { refusalOf } from "../../service/refusal";
import type { Engine } from "../engine";
import { interruptRecording } from "./interrupt-recording";

/** The service takes nothing more from this page, and the member learns why. */
export function giveUpRecording(engine: Engine, code: string, refusal: unknown): void {
  const { handlers, phase } = engine;
  interruptRecording(engine, code);
  const { kind } = refusalOf(refusal);
  if (kind === "graceOver") handlers.onError("stt_grace_ended");
  else if (kind === "conflict" && !phase.isOver) handlers.onError("recording_control_refused");
}
