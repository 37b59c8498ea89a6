import type { MinutesItem } from "@rurove/api-client/resources/minutes";
import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import type { PaneSurroundings } from "../transcript/read/transcript-pane";
import { useEvidence } from "../transcript/read/use-evidence";
import { useTranscriptPlace } from "../transcript/read/use-transcript-place";
import type { EvidenceLinks } from "./read-minutes";

/** Minutes beside what was said: an item or a line that is pressed shows its statements, and the player follows. */
export function useEvidenceLinks(transcript: readonly TranscriptSegment[]) {
  const evidence = useEvidence(transcript);
  const place = useTranscriptPlace();
  const { show } = place;
  const selectItem = ({ document_key, evidence_segment_ids: ids, evidence_quotes }: MinutesItem) =>
    show(evidence.select(document_key, ids, evidence_quotes), ids);
  const selectSegments = (ids: readonly string[]) => show(evidence.select(null, ids), ids);
  const selectSentence = (id: string) => {
    evidence.look(id);
    show(id);
  };
  const links: EvidenceLinks = {
    transcript,
    selectedItem: evidence.item,
    selectedSegments: evidence.item ? [] : evidence.ids,
    onItem: selectItem,
    onSegments: selectSegments,
  };
  const pane: Pick<PaneSurroundings, "evidence" | "place" | "onSelect" | "onNavigate"> = {
    evidence,
    place,
    onSelect: selectSentence,
    onNavigate: (direction) => show(evidence.step(direction)),
  };
  return {
    evidence,
    place,
    selectItem,
    selectSegments,
    selectSentence,
    /** For `ReadMinutes` */
    links,
    /** For the transcript beside them */
    pane,
  };
}
