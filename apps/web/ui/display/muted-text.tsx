import type { ReactNode } from "react";

export const MutedText = ({ children }: { children: ReactNode }) => (
  <span className="text-ink-600">{children}</span>
);
