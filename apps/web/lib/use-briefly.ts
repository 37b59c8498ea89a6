import { useEffect, useState } from "react";

const SHOWN_FOR_MS = 2000;

/** What a control says for a moment, in its own place: that something has been copied or saved. */
export function useBriefly<Word extends string>() {
  const [said, setSaid] = useState<{ word: Word } | null>(null);
  useEffect(() => {
    if (!said) return;
    const timer = setTimeout(() => setSaid(null), SHOWN_FOR_MS);
    return () => clearTimeout(timer);
  }, [said]);
  return [said?.word ?? null, (word: Word) => setSaid({ word })] as const;
}
