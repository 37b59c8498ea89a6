import { useEffect, useState } from "react";

/** What a control says for a moment, in its own place: that something has been copied or saved. */
export function useBriefly<Word extends string>(shownForMs = 2000) {
  const [said, setSaid] = useState<{ word: Word } | null>(null);
  useEffect(() => {
    if (!said) return;
    const timer = setTimeout(() => setSaid(null), shownForMs);
    return () => clearTimeout(timer);
  }, [said, shownForMs]);
  return [said?.word ?? null, (word: Word) => setSaid({ word })] as const;
}
