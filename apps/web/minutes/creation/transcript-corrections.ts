import type { TranscriptSegment, TranscriptState } from "@rurove/api-client/resources/transcript";
import { resolveSpeakerLabels } from "../../transcript/speakers/resolve-speaker-labels";

interface TranscriptCorrections {
  edits: number;
  cuts: number;
  /** Speakers with a name who say something */
  names: number;
  /** Merged speakers, and sentences given to another */
  speakers: number;
  isAllCut: boolean;
}

export function correctionsOf(
  transcript: readonly TranscriptSegment[],
  state: TranscriptState,
): TranscriptCorrections {
  const { speakers, speaker_overrides } = state;
  const labels = resolveSpeakerLabels(transcript, state);
  const cuts = transcript.filter(({ cut }) => cut).length;
  return {
    edits: transcript.filter(({ edited, cut }) => edited && !cut).length,
    cuts,
    names: new Set(transcript.map(labels.of).filter(({ name }) => name)).size,
    speakers:
      speakers.filter(({ merged_into }) => merged_into).length + Object.keys(speaker_overrides).length,
    isAllCut: cuts > 0 && cuts === transcript.length,
  };
}

/** The text that names exactly what there is. */
export function correctionsText({ edits, cuts, names, speakers, isAllCut }: TranscriptCorrections) {
  if (isAllCut) return "allCut";
  if (names > 0) {
    if (edits > 0) return cuts > 0 ? "editsNamesAndCuts" : "editsAndNames";
    return cuts > 0 ? "namesAndCuts" : "names";
  }
  if (speakers > 0) {
    if (edits > 0) return cuts > 0 ? "editsSpeakersAndCuts" : "editsAndSpeakers";
    return cuts > 0 ? "speakersAndCuts" : "speakers";
  }
  if (edits > 0) return cuts > 0 ? "editsAndCuts" : "edits";
  return cuts > 0 ? "cuts" : null;
}
