import type { ReactNode } from "react";

interface Props {
  children: ReactNode;
  lead?: ReactNode;
}

export function ScreenTitle({ children, lead }: Props) {
  return (
    <>
      <h1 className="phrase font-semibold text-lg">{children}</h1>
      {lead && <p className="phrase text-ink-600">{lead}</p>}
    </>
  );
}
