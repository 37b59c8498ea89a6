import type { ReactNode } from "react";
import { useReturnFocus } from "../layers/use-return-focus";

const TONES = {
  ok: "bg-ok-50 text-ok-700",
  warn: "bg-warn-50 text-warn-700",
  danger: "bg-danger-50 text-danger-600",
  info: "bg-brand-soft text-brand-700",
  neutral: "bg-ink-100 text-ink-600",
};

export type NoticeTone = keyof typeof TONES;

interface NoticeProps {
  tone?: NoticeTone;
  children: ReactNode;
  actions?: ReactNode;
  /** A row has the actions at the end of the line instead of below the message */
  layout?: "stacked" | "row";
  /** The role of the message, for one that appears while the page is read */
  announce?: "status" | "alert";
}

/** Says what is the matter, next to the place where it matters. */
export function Notice({ tone = "neutral", children, actions, layout = "stacked", announce }: NoticeProps) {
  const inRow = layout === "row";
  return (
    <div
      className={`flex gap-x-3 gap-y-2 rounded-control px-3.5 py-2.5 ${inRow ? "flex-wrap items-center" : "flex-col"} ${TONES[tone]}`}
    >
      <div
        role={announce}
        className={`[word-break:auto-phrase] ${inRow ? "min-w-48 flex-1 sm:min-w-64" : ""}`}
      >
        {children}
      </div>
      {actions && <Actions>{actions}</Actions>}
    </div>
  );
}

/** They often go once they are pressed, with the notice or before it. */
const Actions = ({ children }: { children: ReactNode }) => (
  // biome-ignore lint/a11y/noStaticElementInteractions: it only remembers where the focus came from
  <div onFocus={useReturnFocus()} className="flex flex-wrap gap-2">
    {children}
  </div>
);
