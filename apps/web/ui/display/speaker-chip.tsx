import { clsx } from "clsx";
import type { ReactNode } from "react";
import { PersonIcon } from "../../icons";

/** Six colours, repeated; a speaker that isn't known stays grey. */
export function speakerTone(index: number): number | null {
  return index < 0 ? null : (index % 6) + 1;
}

interface SpeakerChipProps {
  index: number;
  number: number | null;
  /** What assistive technology reads in place of the visible name or number */
  label: string;
  name?: string;
  trailing?: ReactNode;
  className?: string;
}

export function SpeakerChip({ index, number, label, name, trailing, className }: SpeakerChipProps) {
  return (
    <span
      role="img"
      aria-label={label}
      title={name ? label : undefined}
      data-speaker={speakerTone(index) ?? undefined}
      className={clsx("ui-speaker", className)}
    >
      <PersonIcon size={14} />
      {name ? (
        <span aria-hidden="true" className="max-w-[9em] truncate sm:max-w-[12em]">
          {name}
        </span>
      ) : (
        number !== null && <span aria-hidden="true">{number}</span>
      )}
      {trailing}
    </span>
  );
}
