import { clsx } from "clsx";
import { type ReactNode, useId } from "react";
import { ChooseFile } from "./choose-file";
import { FileName } from "./file-name";

interface FileFieldProps {
  label: string;
  /** What the button says */
  chooseLabel: string;
  /** Stands there while no file is chosen */
  emptyText: string;
  file: Pick<File, "name"> | null;
  icon?: ReactNode;
  accept?: string;
  hint?: ReactNode;
  onChoose: (file: File | null) => void;
}

/** A field that holds a file. */
export function FileField({
  label,
  chooseLabel,
  emptyText,
  file,
  icon,
  accept,
  hint,
  onChoose,
}: FileFieldProps) {
  const id = useId();
  return (
    <fieldset aria-label={label} className="flex min-w-0 flex-col gap-1.5">
      <span aria-hidden="true" className="font-semibold leading-5">
        {label}
      </span>
      <div
        className={clsx(
          "flex min-h-control items-center gap-2.5 rounded-control border border-ink-300 bg-surface py-[5px] pr-3 pl-[5px]",
          // The button takes the first row of a phone, the file the second.
          "max-sm:flex-wrap max-sm:gap-y-0 max-sm:pr-[5px] max-sm:[&>button]:min-h-10 max-sm:[&>button]:w-full",
        )}
      >
        <ChooseFile
          label={label}
          accept={accept}
          describedBy={`${id}-notes`}
          variant="preview"
          className="border-transparent"
          onChoose={([chosen]) => onChoose(chosen ?? null)}
        >
          {chooseLabel}
        </ChooseFile>
        {file && icon && <span className="flex-none text-ink-500 max-sm:pl-2">{icon}</span>}
        <span aria-live="polite" className="flex min-w-0 max-sm:flex-1 max-sm:py-2 max-sm:pr-1">
          {file ? <FileName name={file.name} /> : <span className="truncate text-ink-500">{emptyText}</span>}
        </span>
      </div>
      <div id={`${id}-notes`} className="phrase text-xs">
        {hint && <p className="text-ink-600">{hint}</p>}
      </div>
    </fieldset>
  );
}
