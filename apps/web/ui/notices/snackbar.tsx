import { clsx } from "clsx";
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { useReturnFocus } from "../layers/use-return-focus";
import { createPausableTimer } from "./pausable-timer";
import { SnackbarBox } from "./snackbar-box";

const SNACKBAR_MS = 3200;
/** Time enough to read and decide */
const SNACKBAR_UNDO_MS = 6000;
const LEAST_MS_AFTER_PAUSE = 1500;

/** A new record for each notice; its key is unique among the owner's. */
export interface SnackbarNotice {
  key: number;
  message: string;
  undoLabel?: string;
  onUndo?: () => void;
  error?: boolean;
}

interface SnackbarProps {
  notice: SnackbarNotice | null;
  closeLabel: string;
  onDismiss: () => void;
  /** Buttons for the thumb */
  touch?: boolean;
  focusUndo?: boolean;
  wrap?: boolean;
  overSheets?: boolean;
  /** In ms, for an offer that takes longer to think about */
  duration?: number;
}

/** The result of an action on a list, with a way to take it back. It waits while it is pointed at or focused. */
export function Snackbar({ notice, ...rest }: SnackbarProps) {
  return notice && <ShownSnackbar notice={notice} {...rest} />;
}

function ShownSnackbar({
  notice,
  closeLabel,
  onDismiss,
  touch,
  focusUndo = false,
  wrap,
  overSheets = false,
  duration,
}: SnackbarProps & { notice: SnackbarNotice }) {
  const { message, undoLabel, onUndo, error = false } = notice;
  const undoButton = useRef<HTMLButtonElement>(null);
  const [timer] = useState(() => createPausableTimer(LEAST_MS_AFTER_PAUSE));

  const dismissByTime = useEffectEvent(onDismiss);
  useEffect(() => {
    const usual = notice.onUndo || notice.error ? SNACKBAR_UNDO_MS : SNACKBAR_MS;
    timer.start(duration ?? usual, () => dismissByTime());
    return timer.stop;
  }, [notice, timer, duration]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each notice asks for the focus once
  useEffect(() => {
    if (focusUndo) undoButton.current?.focus();
  }, [notice, focusUndo]);

  const rememberOpener = useReturnFocus();

  const dismiss = () => {
    timer.stop();
    onDismiss();
  };
  const undo = () => {
    dismiss();
    onUndo?.();
  };

  return (
    <SnackbarBox
      role={error ? "alert" : "status"}
      aria-live={error ? "assertive" : "polite"}
      message={message}
      undoLabel={undoLabel}
      onUndo={onUndo && undo}
      undoButton={undoButton}
      closeLabel={closeLabel}
      onClose={dismiss}
      touch={touch}
      wrap={wrap}
      onPointerEnter={timer.pause}
      onPointerLeave={timer.resume}
      onFocus={(event) => {
        rememberOpener(event);
        timer.pause();
      }}
      onBlur={timer.resume}
      className={clsx(
        "fixed bottom-above-nav left-1/2 -translate-x-1/2 sm:bottom-6",
        overSheets ? "z-55" : "z-50",
      )}
    />
  );
}
