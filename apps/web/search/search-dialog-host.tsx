import { useEffect, useEffectEvent, useRef, useState } from "react";
import { loadedLater } from "../lib/loaded-later";
import { isPhoneViewport } from "../lib/viewport";
import { onHistoryStep } from "../navigation/hash-router";
import { keepHistoryOnLayerClose } from "../navigation/history/back-layers";
import { currentVisit } from "../navigation/history/current-visit";
import { currentAppLocation } from "../navigation/history/view-state";
import type { LeftSearch } from "./search-dialog";

const SearchDialog = loadedLater(() => import("./search-dialog"));

interface SearchDialogHostProps {
  open: boolean;
  onClose: () => void;
  returnFocus: HTMLElement | null;
  /** Lets the search come back, as it was, when the member returns from something it found. */
  back: { pathname: string; blocked: boolean; reopen: () => void };
}

export function SearchDialogHost({ open, onClose, returnFocus, back }: SearchDialogHostProps) {
  const [returned, setReturned] = useState<LeftSearch | null>(null);
  /** On a phone the search fills the window like a page, so Back leads to it from what it has found. */
  const left = useRef<{ from: string; visit: string; search: LeftSearch }>(null);
  const { pathname } = back;

  const onStep = useEffectEvent(() => {
    const { from, search } = left.current ?? {};
    left.current = null;
    if (!search || from !== currentAppLocation()) return;
    if (back.blocked || !isPhoneViewport()) return;
    setReturned(search);
    back.reopen();
  });
  useEffect(() => onHistoryStep(() => onStep()), []);

  // Who has gone on from there to another page is no longer on the way back to the search. A meeting that still runs
  // leads on to its live page by itself, which is the same visit.
  // biome-ignore lint/correctness/useExhaustiveDependencies: looks again on every page
  useEffect(() => {
    if (left.current?.visit !== currentVisit()) left.current = null;
  }, [pathname]);

  if (!open) return null;
  const close = () => {
    setReturned(null);
    onClose();
  };
  return (
    <SearchDialog
      key={returned ? "returned" : "opened"}
      returned={returned}
      onClose={close}
      onLeave={(search) => {
        if (isPhoneViewport()) {
          left.current = { from: currentAppLocation(), visit: currentVisit(), search };
          keepHistoryOnLayerClose();
        }
        close();
      }}
      returnFocus={returnFocus}
    />
  );
}
