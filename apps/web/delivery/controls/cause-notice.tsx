import type { ReactNode } from "react";
import { useTranslations } from "../../messages";
import { Notice, type NoticeTone } from "../../ui";

interface CauseNoticeProps {
  tone: NoticeTone;
  title: ReactNode;
  /** For whoever asks for help */
  code?: string | null;
  children: ReactNode;
}

/** What became of one row of a list, below it. */
export function CauseNotice({ tone, title, code, children }: CauseNoticeProps) {
  const t = useTranslations("connectors.execution");
  return (
    <Notice tone={tone} announce="alert">
      <div className="flex flex-wrap items-baseline justify-between gap-x-4">
        <p className="font-semibold">{title}</p>
        {code && <p className="num text-xs">{t("errorCode", { code })}</p>}
      </div>
      <div className="text-xs leading-5">{children}</div>
    </Notice>
  );
}
