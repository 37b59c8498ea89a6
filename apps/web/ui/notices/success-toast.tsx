import { useEffect, useEffectEvent, useState } from "react";
import { createPortal } from "react-dom";
import { ToastBox, type ToastTone } from "./toast-box";
import { toastHost } from "./toast-host";

interface SuccessToastProps {
  text: string | null;
  tone?: ToastTone;
  /** Another number for each message gives one with the same text its full time too */
  turn?: number;
  onClose: () => void;
  closeLabel: string;
  /** In ms */
  duration?: number;
}

/** A short confirmation at the top of the window that goes by itself. */
export function SuccessToast({ text, tone, turn, onClose, closeLabel, duration = 5000 }: SuccessToastProps) {
  const [host, setHost] = useState<HTMLElement | null>(null);
  useEffect(() => setHost(toastHost()), []);

  const close = useEffectEvent(onClose);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each turn starts the time anew
  useEffect(() => {
    if (text === null) return;
    const timer = setTimeout(() => close(), duration);
    return () => clearTimeout(timer);
  }, [text, turn, duration]);

  // The region stands there before its text does: only changes inside a region are announced.
  return (
    host &&
    createPortal(
      <div role="status" aria-live="polite" className="flex max-w-full flex-col items-center">
        {text !== null && (
          <ToastBox tone={tone} closeLabel={closeLabel} onClose={onClose}>
            {text}
          </ToastBox>
        )}
      </div>,
      host,
    )
  );
}
