import { clsx } from "clsx";
import { type FocusEvent, useEffect, useEffectEvent, useState } from "react";
import { createPortal } from "react-dom";
import { LiveToastBox, toastHost } from "../../ui";
import type { LiveToast } from "./use-toasts";

/** Bad news stays twice as long. */
const LIVE_TOAST_MS = 3500;

interface ToastStackProps {
  toasts: readonly LiveToast[];
  onDismiss: (id: number) => void;
  dismissLabel: string;
  /** In the flow of a dialog or a sheet of notices, instead of over the page */
  inline?: boolean;
}

export function ToastStack({ toasts, onDismiss, dismissLabel, inline = false }: ToastStackProps) {
  if (toasts.length === 0) return null;
  const stack = (
    <div
      aria-live="polite"
      className={clsx("flex flex-col items-center gap-2 *:pointer-events-auto", !inline && "max-w-full")}
    >
      {toasts.map((toast) => (
        <Toast key={toast.id} toast={toast} onDismiss={onDismiss} dismissLabel={dismissLabel} />
      ))}
    </div>
  );
  return inline ? stack : createPortal(stack, toastHost());
}

interface ToastProps extends Pick<ToastStackProps, "onDismiss" | "dismissLabel"> {
  toast: LiveToast;
}

function Toast({ toast: { id, text, tone, action }, onDismiss, dismissLabel }: ToastProps) {
  const [isHeld, setHeld] = useState(false);
  const dismiss = useEffectEvent(() => onDismiss(id));
  const duration = tone === "danger" ? 2 * LIVE_TOAST_MS : LIVE_TOAST_MS;
  useEffect(() => {
    if (isHeld) return;
    const timer = setTimeout(() => dismiss(), duration);
    return () => clearTimeout(timer);
  }, [isHeld, duration]);

  const onBlur = ({ currentTarget, relatedTarget }: FocusEvent) => {
    if (!currentTarget.contains(relatedTarget)) setHeld(false);
  };
  return (
    <LiveToastBox
      role="status"
      danger={tone === "danger"}
      action={
        action && (
          <div
            className={clsx(
              "flex flex-wrap gap-2 pt-2 pb-1.5",
              tone === "danger" ? "text-danger-600" : "text-ink-900",
            )}
          >
            {action}
          </div>
        )
      }
      closeLabel={dismissLabel}
      onClose={() => onDismiss(id)}
      onFocus={() => setHeld(true)}
      onBlur={onBlur}
      className={action ? "max-w-[26.25rem] items-start" : undefined}
    >
      <p className={clsx("phrase", action && "pt-1")}>{text}</p>
    </LiveToastBox>
  );
}
