import { type ReactNode, useRef } from "react";
import { Button, type ButtonLook } from "../controls/button";

interface ChooseFileProps extends ButtonLook {
  /** Names the file input */
  label: string;
  /** As of the native input: ".docx,.pdf" */
  accept?: string;
  multiple?: boolean;
  disabled?: boolean;
  describedBy?: string;
  onChoose: (files: File[]) => void;
  children: ReactNode;
}

/** A button that opens the system's file picker. */
export function ChooseFile({
  label,
  accept,
  multiple,
  disabled,
  describedBy,
  onChoose,
  children,
  ...look
}: ChooseFileProps) {
  const input = useRef<HTMLInputElement>(null);
  return (
    <>
      <Button
        type="button"
        disabled={disabled}
        aria-describedby={describedBy}
        onClick={() => input.current?.click()}
        {...look}
      >
        {children}
      </Button>
      <input
        ref={input}
        type="file"
        hidden
        aria-label={label}
        accept={accept}
        multiple={multiple}
        disabled={disabled}
        onChange={({ target }) => {
          onChoose([...(target.files ?? [])]);
          // The same file can then be chosen again.
          target.value = "";
        }}
      />
    </>
  );
}
