import type { ReactNode } from "react";

interface NoticeActionProps {
  children: ReactNode;
  onClick: () => void;
  /** Keeps the focus, but ignores presses */
  busy?: boolean;
}

export function NoticeAction({ children, onClick, busy = false }: NoticeActionProps) {
  return (
    // Like Button it submits the form around it.
    <button
      aria-disabled={busy || undefined}
      onClick={(event) => (busy ? event.preventDefault() : onClick())}
      {...noticeActionLook}
    >
      {children}
    </button>
  );
}

/** For a link that looks the same. */
export const noticeActionLook = {
  className:
    "inline-flex items-center gap-[5px] rounded-pill border border-current/25 bg-surface px-3 py-[3px] font-medium text-xs hover:border-current/50 aria-disabled:cursor-progress aria-disabled:opacity-60 max-sm:min-h-touch max-sm:px-4 max-sm:text-sm",
};
