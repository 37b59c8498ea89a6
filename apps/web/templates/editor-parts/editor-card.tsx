import { clsx } from "clsx";
import type { ReactNode } from "react";
import { ChevronDownIcon, ChevronUpIcon, PlusIcon } from "../../icons";
import { Button, IconButton } from "../../ui";

interface EditorCardProps {
  entry: string;
  /** Where its sections stand in the sample */
  positions: readonly number[];
  /** Nothing in it can be typed into. */
  fixed?: boolean;
  isActive: boolean;
  onActivate: () => void;
  children: ReactNode;
}

/** One section in an editor. The sample finds it by its positions. */
export const EditorCard = ({ entry, positions, fixed, isActive, onActivate, children }: EditorCardProps) => (
  // biome-ignore lint/a11y/noStaticElementInteractions: it only sees which of its controls has the focus
  <div
    data-entry={entry}
    data-positions={positions.join(" ")}
    onFocus={onActivate}
    className={clsx(
      "flex flex-col rounded-card border p-3",
      fixed ? "gap-1" : "gap-2",
      isActive ? "border-brand-600" : fixed ? "border-transparent" : "border-ink-200",
      fixed && "bg-ink-50",
    )}
  >
    {children}
  </div>
);

interface MoveButtonsProps {
  upLabel: string;
  downLabel: string;
  canMove: (direction: 1 | -1) => boolean;
  onMove: (direction: 1 | -1) => void;
}

export const MoveButtons = ({ upLabel, downLabel, canMove, onMove }: MoveButtonsProps) => (
  <>
    <IconButton label={upLabel} className={TOUCH} disabled={!canMove(-1)} onClick={() => onMove(-1)}>
      <ChevronUpIcon />
    </IconButton>
    <IconButton label={downLabel} className={TOUCH} disabled={!canMove(1)} onClick={() => onMove(1)}>
      <ChevronDownIcon />
    </IconButton>
  </>
);

/** What is pressed with a thumb is large enough for it. */
export const TOUCH = "max-sm:min-h-touch max-sm:min-w-touch";

interface AddButtonProps {
  label: string;
  disabled?: boolean;
  onAdd: () => void;
}

/** Between two sections, where a new one can stand */
export const AddBetween = (button: AddButtonProps) => (
  <div className="flex items-center gap-2 before:h-px before:flex-1 before:bg-ink-200 after:h-px after:flex-1 after:bg-ink-200">
    <AddButton {...button} className="text-brand-700" />
  </div>
);

export const AddButton = ({ label, disabled, onAdd, className }: AddButtonProps & { className?: string }) => (
  <Button
    type="button"
    variant="ghost"
    size="sm"
    className={clsx("max-sm:min-h-touch", className)}
    disabled={disabled}
    onClick={onAdd}
  >
    <PlusIcon size={14} />
    {label}
  </Button>
);
