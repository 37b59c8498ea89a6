import type { ComponentProps } from "react";
import { KeyboardTooltip, ToolButton } from "../../ui";

interface IconToolButtonProps extends ComponentProps<"button"> {
  label: string;
  /** What it opens is open now */
  active?: boolean;
  tipSide?: "top" | "bottom";
}

/** One icon of the recording bar, named for those who point at it or reach it by keyboard. */
export const IconToolButton = ({ label, active, tipSide, ...rest }: IconToolButtonProps) => (
  <KeyboardTooltip label={label} side={tipSide}>
    <ToolButton aria-label={label} aria-pressed={active} {...rest} />
  </KeyboardTooltip>
);
