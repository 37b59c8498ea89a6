import { useEffect, useRef } from "react";

/**
 * The button that started the recording has gone with the focus: who works by keyboard goes on from the words. Nobody
 * has asked for a frame around them, so this once it is a quiet one.
 */
export function useFocusOnWords() {
  const words = useRef<HTMLDivElement>(null);
  useEffect(() => {
    const list = words.current?.querySelector("section");
    if (!list || document.activeElement !== document.body) return;
    list.dataset.quietFocus = "";
    list.addEventListener("blur", () => delete list.dataset.quietFocus, { once: true });
    list.focus({ preventScroll: true });
  }, []);
  return words;
}
