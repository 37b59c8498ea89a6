import { type ReactNode, useEffect, useRef, useState } from "react";
import { createPortal } from "react-dom";
import { CloseIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { IconButton } from "../controls/icon-button";
import { useReturnFocus } from "../layers/use-return-focus";
import { keepRoomFor } from "./keep-room";
import { Notice, type NoticeTone } from "./notice";
import { toastHost } from "./toast-host";

export interface FloatingNotice {
  kind: string;
  tone: NoticeTone;
  text: ReactNode;
  actions?: ReactNode;
}

interface FloatingNoticesProps {
  notices: readonly FloatingNotice[];
  onClose: (kind: string) => void;
}

/** What has to be dealt with, whatever is open: above everything else, until it is closed. Dialogs make room for it. */
export function FloatingNotices({ notices, onClose }: FloatingNoticesProps) {
  const [host] = useState(toastHost);
  const list = useRef<HTMLUListElement>(null);
  useEffect(() => (list.current ? keepRoomFor(list.current) : undefined), []);
  return createPortal(
    // Always there: what appears in it is read out.
    <ul
      ref={list}
      aria-live="polite"
      // Whoever types goes on typing after a press in here.
      onMouseDown={(event) => event.preventDefault()}
      className="order-first w-full max-w-3xl flex-none overflow-hidden rounded-float bg-surface shadow-pop *:not-first:border-surface *:not-first:border-t empty:absolute empty:shadow-none"
    >
      {notices.map((notice) => (
        <Row key={notice.kind} notice={notice} onClose={() => onClose(notice.kind)} />
      ))}
    </ul>,
    host,
  );
}

interface RowProps {
  notice: FloatingNotice;
  onClose: () => void;
}

function Row({ notice: { kind, tone, text, actions }, onClose }: RowProps) {
  const t = useTranslations("common.adminInteraction");
  return (
    <li data-floating-notice={kind} onFocus={useReturnFocus()} className="*:rounded-none">
      <Notice tone={tone}>
        <div className="flex items-start gap-2">
          <div className="flex min-w-0 flex-1 flex-wrap items-center gap-x-3 gap-y-2">
            <div className="min-w-[min(100%,16rem)] flex-1">{text}</div>
            {actions && <div className="flex flex-wrap gap-2">{actions}</div>}
          </div>
          <IconButton
            label={t("close")}
            size="sm"
            onClick={onClose}
            className="relative -my-0.5 text-current after:absolute after:-inset-1.5"
          >
            <CloseIcon size={14} />
          </IconButton>
        </div>
      </Notice>
    </li>
  );
}
