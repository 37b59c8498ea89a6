import type { ReactNode } from "react";
import { DocumentIcon } from "../../icons";

interface EmptyStateProps {
  icon?: ReactNode;
  /** Says how the first thing gets here */
  line: ReactNode;
  action?: ReactNode;
}

export function EmptyState({ icon, line, action }: EmptyStateProps) {
  return (
    <div className="flex flex-col items-center gap-3 px-6 py-16 text-center">
      <span className="text-ink-400">{icon ?? <DocumentIcon size={32} strokeWidth={1.4} />}</span>
      <p className="phrase max-w-sm text-ink-600">{line}</p>
      {action}
    </div>
  );
}
