import type { ComponentProps, ReactNode } from "react";
import { IconButton, KeyboardTooltip } from "../../ui";

interface SearchToolButtonProps
  extends Pick<ComponentProps<"button">, "disabled" | "onClick" | "className" | "children"> {
  label: string;
  /** Names its key too */
  tip: ReactNode;
  shortcut?: string;
  expanded?: boolean;
  controls?: string;
}

/** Works on the search while the field keeps the focus, so that one can go on typing. */
export const SearchToolButton = ({
  label,
  tip,
  shortcut,
  expanded,
  controls,
  disabled,
  ...button
}: SearchToolButtonProps) => (
  <KeyboardTooltip label={disabled ? null : tip} side="bottom">
    <IconButton
      label={label}
      title={undefined}
      size="sm"
      disabled={disabled}
      aria-keyshortcuts={shortcut}
      aria-expanded={expanded}
      aria-controls={controls}
      onMouseDown={(event) => event.preventDefault()}
      {...button}
    />
  </KeyboardTooltip>
);
