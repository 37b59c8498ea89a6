import type { ReactNode } from "react";
import { useLostFocus } from "../ui";

interface Props {
  children: ReactNode;
  lead?: ReactNode;
}

/** Begins a screen, also for the keyboard. */
export function ScreenTitle({ children, lead }: Props) {
  const heading = useLostFocus();
  return (
    <>
      <h1 ref={heading} tabIndex={-1} className="phrase font-semibold text-lg">
        {children}
      </h1>
      {lead && <p className="phrase text-ink-600">{lead}</p>}
    </>
  );
}
