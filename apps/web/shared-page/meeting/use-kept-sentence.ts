import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import { useEffect, useEffectEvent, useRef } from "react";
import type { TranscriptPlace } from "../../transcript/read/use-transcript-place";
import { lineInMiddle } from "../../ui/transcript/reading-place";
import { keptPlace } from "./kept-place";

/** Brings a guest back to the sentence that he read last, as soon as it is here. */
export function useKeptSentence(
  shareId: string,
  said: readonly TranscriptSegment[],
  { bring }: TranscriptPlace,
): void {
  const wanted = useRef(keptPlace("sentence", shareId).read());
  const follow = useEffectEvent(() => {
    const id = wanted.current;
    if (!id || !said.some((segment) => segment.id === id)) return;
    wanted.current = null;
    bring(id);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: it looks again whenever more has arrived
  useEffect(() => follow(), [said]);

  useEffect(() => {
    const keep = ({ target }: Event) => {
      const id = target instanceof Element && lineInMiddle(target);
      if (!id) return;
      // Whoever reads already isn't led away any more.
      wanted.current = null;
      keptPlace("sentence", shareId).store(id);
    };
    document.addEventListener("scroll", keep, { capture: true, passive: true });
    return () => document.removeEventListener("scroll", keep, { capture: true });
  }, [shareId]);
}
