import type { CSSProperties, ReactNode } from "react";

interface MiniWindowFrameProps {
  seeThrough: boolean;
  /** In percent; even the densest ground lets the desktop shine through a little. */
  level: number;
  children: ReactNode;
  state?: string;
}

/** The paper of a window that has no frame of its own. */
export const MiniWindowFrame = ({ seeThrough, level, children, state }: MiniWindowFrameProps) => (
  <div
    data-desktop-mini={state}
    className="relative flex h-dvh flex-col overflow-hidden rounded-float bg-[color-mix(in_srgb,var(--color-surface)_var(--ground),transparent)] ring-1 ring-ink-900/12 ring-inset"
    style={{ "--ground": seeThrough ? `${level * 0.8}%` : "100%" } as CSSProperties}
  >
    {children}
  </div>
);
