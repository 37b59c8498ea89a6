import type { DesktopDownloads } from "@rurove/desktop-contract/downloads";
import { useEffect, useRef, useState } from "react";
import { FloatingNotices } from "../ui";
import { usePageCovered } from "../ui/layers/use-page-covered";
import { DownloadCard, type DownloadOutcome, DownloadText } from "./download-card";

/** The outcome of the latest download. */
export function DownloadNotice({ facade }: { facade: DesktopDownloads }) {
  const [shown, setShown] = useState<{ key: number; outcome: DownloadOutcome } | null>(null);
  const lastKey = useRef(0);
  const isCovered = usePageCovered();
  const show = (outcome: DownloadOutcome) => setShown({ key: ++lastKey.current, outcome });

  // biome-ignore lint/correctness/useExhaustiveDependencies: it reads nothing that changes
  useEffect(() => facade.onSettled(show), [facade]);
  if (!shown) return null;

  const { key, outcome } = shown;
  /** A newer notice is not touched by what belonged to an older one. */
  const ifStillShown = (action: () => void) => {
    if (lastKey.current === key) action();
  };
  const close = () => ifStillShown(() => setShown(null));

  async function act(id: string, action: "open" | "reveal"): Promise<void> {
    const result = await facade.act(id, action);
    if (result === "missing") ifStillShown(() => show({ kind: "missing", name: null }));
    else close();
  }

  // It stays until it has been read, so a dialog makes room for it.
  if (isCovered && outcome.kind !== "saved") {
    const notice = { kind: outcome.kind, tone: "danger", text: <DownloadText outcome={outcome} /> } as const;
    return <FloatingNotices notices={[notice]} onClose={close} />;
  }
  return <DownloadCard key={key} outcome={outcome} onAct={act} onClose={close} />;
}
