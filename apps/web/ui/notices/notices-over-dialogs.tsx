import { useState } from "react";
import { usePageCovered } from "../layers/use-page-covered";
import { type FloatingNotice, FloatingNotices } from "./floating-notices";

interface NoticesOverDialogsProps {
  notices: readonly FloatingNotice[];
  /** Whoever has seen them on the page needn't be told again */
  once?: boolean;
}

/**
 * What the page says and nobody may miss, for as long as a dialog lies over it. What was closed there still stands on
 * the page, and comes back only when it happens again.
 */
export function NoticesOverDialogs({ notices, once = false }: NoticesOverDialogsProps) {
  const isCovered = usePageCovered();
  const [closed, setClosed] = useState<readonly string[]>([]);
  const kinds = notices.map(({ kind }) => kind);
  const stillClosed = once && !isCovered ? kinds : closed.filter((kind) => kinds.includes(kind));
  if (stillClosed.length !== closed.length) setClosed(stillClosed);
  return (
    isCovered && (
      <FloatingNotices
        notices={notices.filter(({ kind }) => !stillClosed.includes(kind))}
        onClose={(kind) => setClosed([...stillClosed, kind])}
      />
    )
  );
}
