import { clsx } from "clsx";
import { type DragEvent, type ReactNode, useRef, useState } from "react";

interface DropAreaProps {
  disabled?: boolean;
  /** Empty when what was dropped is no file */
  onDrop: (files: File[]) => void;
  className?: string;
  /** Holds a ChooseFile too: dropping is never the only way */
  children: ReactNode;
}

/** Takes files that are dragged here. */
export function DropArea({ disabled = false, onDrop, className, children }: DropAreaProps) {
  const [isOver, setOver] = useState(false);
  // Each element on the way sends its own enter and leave.
  const depth = useRef(0);
  const move = (step: 1 | -1) => {
    depth.current += step;
    setOver(depth.current > 0);
  };
  // Without this the window would open the file in place of the application.
  const accept = (event: DragEvent) => event.preventDefault();

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the button inside does the same by keyboard
    <div
      onDragEnter={() => move(1)}
      onDragLeave={() => move(-1)}
      onDragOver={accept}
      onDrop={(event) => {
        accept(event);
        depth.current = 0;
        setOver(false);
        if (!disabled) onDrop([...event.dataTransfer.files]);
      }}
      className={clsx(
        "flex flex-col items-center justify-center gap-3.5 rounded-card border border-dashed p-6 text-center",
        isOver && !disabled ? "border-brand-600 bg-brand-soft" : "border-ink-300",
        className,
      )}
    >
      {children}
    </div>
  );
}
