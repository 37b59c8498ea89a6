import type { ReactNode } from "react";
import { Tooltip } from "./tooltip";

interface KeyboardTooltipProps {
  label: ReactNode;
  side?: "top" | "bottom";
  children: ReactNode;
}

/** Names an icon button for those who point at it or reach it by keyboard. */
export const KeyboardTooltip = ({ label, side = "top", children }: KeyboardTooltipProps) => (
  <Tooltip label={label} side={side} keyboardOnly>
    {children}
  </Tooltip>
);
