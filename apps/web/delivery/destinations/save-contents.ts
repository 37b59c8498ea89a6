import type { DestinationView } from "@rurove/api-client/resources/minutes-destinations";
import { storedText, storedTicks } from "../../lib/stored-choice";
import type { DestinationChoice } from "../sending/destination-choice";

export type ContentKind = "minutes" | "transcript" | "audio";
export type Wishes = Readonly<Record<ContentKind, boolean>>;

export const savedContents = storedTicks("dk.sendTo.driveContents", {
  minutes: true,
  transcript: false,
  audio: false,
});
export const savedFormat = storedText("dk.sendTo.driveFormat");

/** What this place can take. Minutes that are all it takes can't be left out. */
export const offeredContents = (view: DestinationView): Wishes => ({
  minutes: view.options.supports_transcript,
  transcript: view.options.supports_transcript && view.has_transcript,
  audio: view.options.supports_audio && view.recordings.length > 0,
});

/** What a press will save: the member's usual choice as far as the place takes it. */
export function chosenContents(view: DestinationView, wishes: Wishes, format: string | null) {
  const { formats } = view.options;
  const offered = offeredContents(view);
  return {
    minutes: wishes.minutes || !offered.minutes,
    transcript: wishes.transcript && offered.transcript,
    audio: wishes.audio && offered.audio,
    format: formats.find((own) => own === format) ?? formats[0] ?? null,
  };
}
export type ChosenContents = ReturnType<typeof chosenContents>;

/** As the service is told; null when nothing is chosen. */
export function contentsRequest({
  minutes,
  transcript,
  audio,
  format,
}: ChosenContents): Omit<DestinationChoice, "target_id" | "target_label"> | null {
  if (!minutes && !transcript && !audio) return null;
  return {
    with_audio: audio,
    ...(minutes ? format && { fmt: format } : { with_minutes: false }),
    ...(transcript && { with_transcript: true }),
  };
}
