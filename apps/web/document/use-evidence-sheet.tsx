import type { MinutesItem } from "@rurove/api-client/resources/minutes";
import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import { useMemo, useRef, useState } from "react";
import type { SpeakerState } from "../transcript/speakers/resolve-speaker-labels";
import { readTranscript } from "../transcript/speakers/transcript-view";
import { EvidenceSheet } from "./evidence-sheet";
import type { EvidenceLinks } from "./read-minutes";
import type { useEvidenceLinks } from "./use-evidence-links";

/** The statements that the sheet shows */
interface ShownEvidence {
  /** Null for a line of the discussion */
  item: MinutesItem | null;
  ids: readonly string[];
}

interface EvidenceSheetOptions {
  reading: ReturnType<typeof useEvidenceLinks>;
  transcript: readonly TranscriptSegment[];
  speakers: SpeakerState;
  fontSize: number;
  /** Changes to the transcript, for whoever wants to read on there. */
  onRead: () => void;
}

/** Minutes where the transcript has no room beside them: statements open in a sheet first. */
export function useEvidenceSheet({ reading, transcript, speakers, fontSize, onRead }: EvidenceSheetOptions) {
  const { evidence, selectItem, selectSegments } = reading;
  const [shown, setShown] = useState<ShownEvidence | null>(null);
  const pressed = useRef<Element>(null);
  const view = useMemo(() => readTranscript(transcript, speakers, true), [transcript, speakers]);
  // They may be cut, or the whole transcript taken away.
  if (shown && !shown.ids.some((id) => view.positions.has(id))) setShown(null);

  const show = (item: MinutesItem | null, wanted: readonly string[]) => {
    pressed.current = document.activeElement;
    const ids = wanted.filter((id) => view.positions.has(id));
    if (ids.length > 0) setShown({ item, ids });
  };
  const readOn = ({ item, ids }: ShownEvidence) => {
    setShown(null);
    onRead();
    const isSelected = evidence.item === (item?.document_key ?? null) && evidence.ids.join() === ids.join();
    if (isSelected) return;
    if (item) selectItem(item);
    else selectSegments(ids);
  };
  const links: EvidenceLinks = {
    ...reading.links,
    onSegments: (ids) => show(null, ids),
    onEvidence: (item) => show(item, item.evidence_segment_ids),
  };
  return {
    /** For `ReadMinutes` */
    links,
    /** For whoever comes back to the minutes: the focus goes on where it was, once they are shown again. */
    focusBack: () => requestAnimationFrame(() => (pressed.current as HTMLElement | null)?.focus()),
    sheet: shown && (
      <EvidenceSheet
        segments={transcript.filter(({ id }) => shown.ids.includes(id))}
        labelOf={view.labelOf}
        quotes={shown.item?.evidence_quotes ?? {}}
        fontSize={fontSize}
        onClose={() => setShown(null)}
        onRead={() => readOn(shown)}
      />
    ),
  };
}
