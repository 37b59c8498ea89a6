import type { SavedItemConflict } from "@rurove/api-client/resources/items";
import { useRef, useState } from "react";
import { useIsHere } from "../lib/use-is-here";
import { setSaved } from "./set-saved";

export interface SavedChoice {
  itemId: string;
  title: string;
  isSaved: boolean;
  /** `hasAgreed`: a memo or due date of his own went with the entry. */
  onChange?: (isSaved: boolean, hasAgreed: boolean) => void;
}

/** One press saves an item or removes it; the record that it came from follows. */
export function useSaveToggle({ itemId, title, isSaved, onChange }: SavedChoice) {
  const isHere = useIsHere();
  const [isBusy, setBusy] = useState(false);
  const [hasFailed, setFailed] = useState(false);
  const [wouldBeLost, setWouldBeLost] = useState<SavedItemConflict | null>(null);
  // A second press may come before the first has been drawn.
  const isUnderWay = useRef(false);

  async function change(hasAgreed: boolean): Promise<void> {
    if (isUnderWay.current) return;
    isUnderWay.current = true;
    setBusy(true);
    setFailed(false);
    setWouldBeLost(null);
    try {
      const refused = await setSaved({ id: itemId, title, isSaved: !isSaved, hasAgreed }, isHere);
      setWouldBeLost(refused);
      if (!refused) onChange?.(!isSaved, hasAgreed);
    } catch {
      setFailed(true);
    } finally {
      isUnderWay.current = false;
      setBusy(false);
    }
  }

  return {
    isBusy,
    hasFailed,
    forgetFailure: () => setFailed(false),
    press: () => void change(false),
    /** What the member has to agree to lose */
    wouldBeLost,
    agree: () => void change(true),
    keep: () => setWouldBeLost(null),
  };
}
