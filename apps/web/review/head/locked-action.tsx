import { type ReactNode, useId, useRef, useState } from "react";
import { LockIcon } from "../../icons";
import { AnchoredPopover, Button } from "../../ui";

interface LockedActionProps {
  label: string;
  /** Why it can't be used now, and what unlocks it */
  children: ReactNode;
}

/** An action that keeps its place while it is locked, and says what unlocks it. */
export function LockedAction({ label, children }: LockedActionProps) {
  const button = useRef<HTMLButtonElement>(null);
  const panelId = useId();
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <Button
        ref={button}
        type="button"
        variant="locked"
        size="lg"
        aria-haspopup="dialog"
        aria-expanded={isOpen}
        aria-controls={isOpen ? panelId : undefined}
        onClick={() => setOpen(!isOpen)}
      >
        <LockIcon />
        {label}
      </Button>
      {isOpen && button.current && (
        <AnchoredPopover
          anchor={button.current}
          id={panelId}
          label={label}
          width={336}
          align="start"
          onClose={() => setOpen(false)}
        >
          <div className="phrase p-2">{children}</div>
        </AnchoredPopover>
      )}
    </>
  );
}
