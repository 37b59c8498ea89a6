import type { MinutesItem } from "@rurove/api-client/resources/minutes";
import { useEffect, useEffectEvent } from "react";
import type { useEvidenceLinks } from "../../document/use-evidence-links";

/** A long transcript arrives bit by bit: an item may be chosen before the statements behind it are here. */
export function useLateEvidence(
  { evidence, links, selectItem }: ReturnType<typeof useEvidenceLinks>,
  items: readonly MinutesItem[] = [],
): void {
  const { transcript } = links;
  const follow = useEffectEvent(() => {
    const item =
      evidence.ids.length === 0 && items.find(({ document_key }) => document_key === evidence.item);
    if (item && transcript.some(({ id }) => item.evidence_segment_ids.includes(id))) selectItem(item);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: it looks again whenever more has arrived
  useEffect(() => follow(), [transcript]);
}
