import { useEffect, useEffectEvent } from "react";
import { useIsWide } from "../../lib/viewport";
import type { Share } from "../../sharing/use-share";
import type { LiveFinds } from "../../transcript/finds/use-live-finds";

interface Neighbour {
  isShown: boolean;
  close: () => void;
}

/** Only one of them has room beside the words: sharing, what was found, or the assistant. Whoever comes last stays. */
export function useSharePlace(share: Share, { search }: LiveFinds, assistant?: Neighbour): Share {
  const isWide = useIsWide();
  const isTaken = (isWide && search.open && search.listOpen) || assistant?.isShown === true;
  const giveWay = useEffectEvent(share.close);
  useEffect(() => {
    if (isTaken) giveWay();
  }, [isTaken]);
  return {
    ...share,
    open() {
      search.setListOpen(false);
      assistant?.close();
      share.open();
    },
  };
}
