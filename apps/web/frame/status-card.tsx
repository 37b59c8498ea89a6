import { clsx } from "clsx";
import type { ReactNode } from "react";
import { ListIcon } from "../icons";
import { Card } from "../ui";

interface Props {
  icon?: ReactNode;
  title: string;
  children: ReactNode;
  actions: ReactNode;
  role?: "alert";
  className?: string;
}

/** Says in the middle of the page why nothing else is there. */
export function StatusCard({ icon, title, children, actions, role, className = "h-full" }: Props) {
  return (
    <div data-full-bleed className={clsx("grid place-items-center p-4", className)}>
      <Card role={role} className="flex w-full max-w-md flex-col items-center gap-3 px-6 py-10 text-center">
        <span className="text-ink-400">{icon ?? <ListIcon size={32} strokeWidth={1.4} />}</span>
        <h1 className="phrase font-semibold text-lg">{title}</h1>
        <div className="phrase text-ink-600">{children}</div>
        <div className="mt-2 flex flex-wrap justify-center gap-2">{actions}</div>
      </Card>
    </div>
  );
}
