import { type ReactNode, useEffect, useRef } from "react";

interface Props {
  children: ReactNode;
  lead?: ReactNode;
}

/** Begins a screen, also for the keyboard: what was pressed on the one before has gone with it. */
export function ScreenTitle({ children, lead }: Props) {
  const heading = useRef<HTMLHeadingElement>(null);
  useEffect(() => {
    if (document.activeElement === document.body) heading.current?.focus();
  }, []);
  return (
    <>
      <h1 ref={heading} tabIndex={-1} className="phrase font-semibold text-lg">
        {children}
      </h1>
      {lead && <p className="phrase text-ink-600">{lead}</p>}
    </>
  );
}
