import { useState } from "react";

/**
 * Whether something is shown that opens by itself, for words that wait in it or for a list that has grown long. Once open
 * it stays, whatever is typed or emptied there, until somebody closes it; the next words open it again.
 */
export function useStaysOpen(opens: boolean) {
  const [isOpen, setOpen] = useState(opens);
  const [hasOpened, setOpened] = useState(opens);
  if (opens !== hasOpened) {
    setOpened(opens);
    if (opens) setOpen(true);
  }
  return [isOpen, setOpen] as const;
}
