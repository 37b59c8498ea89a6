import { useEffect, useEffectEvent, useRef, useState } from "react";
import { isComposing } from "../../lib/is-composing";
import { closeFloatingLayers } from "../../ui/layers/open-layers";

/** The global search and its shortcut. While the settings are open it stays shut. */
export function useSearchDialog(isBlocked: boolean) {
  const [isOpen, setOpen] = useState(false);
  const [returnFocus, setReturnFocus] = useState<HTMLElement | null>(null);
  const searchButton = useRef<HTMLButtonElement>(null);

  function open(): void {
    if (isOpen) return;
    closeFloatingLayers();
    setReturnFocus(null);
    setOpen(true);
  }

  function reopen(): void {
    setReturnFocus(searchButton.current);
    setOpen(true);
  }

  const onShortcut = useEffectEvent((event: KeyboardEvent) => {
    // Japanese input methods turn a word into katakana with the same keys.
    if (isComposing(event) || !(event.metaKey || event.ctrlKey) || event.key.toLowerCase() !== "k") return;
    event.preventDefault();
    // A question is answered before anything else goes on.
    if (!isBlocked && !document.querySelector("[role=alertdialog]")) open();
  });
  useEffect(() => {
    const listen = (event: KeyboardEvent) => onShortcut(event);
    window.addEventListener("keydown", listen);
    return () => window.removeEventListener("keydown", listen);
  }, []);

  return {
    open,
    searchButton,
    dialogProps: { open: isOpen, onClose: () => setOpen(false), returnFocus },
    reopen,
  };
}
