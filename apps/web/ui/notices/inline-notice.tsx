import type { ReactNode } from "react";
import { useReturnFocus } from "../layers/use-return-focus";
import { Notice, type NoticeTone } from "./notice";

interface InlineNoticeProps {
  tone?: NoticeTone;
  children: ReactNode;
  action?: ReactNode;
}

/** A notice of one line that wraps: the message and, after it, what to do. */
export const InlineNotice = ({ tone, children, action }: InlineNoticeProps) => (
  <Notice tone={tone}>
    {/* biome-ignore lint/a11y/noStaticElementInteractions: it only remembers where the focus came from */}
    <div onFocus={useReturnFocus()} className="flex flex-wrap items-center gap-x-3 gap-y-2">
      <div className="min-w-[min(100%,14rem)] flex-1">{children}</div>
      {action && <div className="shrink-0 max-md:[&_button]:min-h-touch">{action}</div>}
    </div>
  </Notice>
);
