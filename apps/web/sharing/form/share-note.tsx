import { useTransition } from "react";
import { useTranslations } from "../../messages";
import { Notice, NoticeAction } from "../../ui";
import type { ShareStatus } from "../record/create-share-controller";
import { useShareForm } from "./share-form";

const NOTES = {
  unread: { text: "loadError", tone: "warn" },
  unsure: { text: "unsure", tone: "warn" },
  checked: { text: "reviewBeforeRetry", tone: "warn" },
  refused: { text: "error", tone: "danger" },
  notStopped: { text: "notStopped", tone: "danger" },
} as const satisfies Partial<Record<ShareStatus, unknown>>;

const isNoted = (status: ShareStatus): status is keyof typeof NOTES => status in NOTES;

/** Why what is shown may not be what was wanted. */
export function ShareNote() {
  const t = useTranslations("common.sharing");
  const { record, share, status, wasStopped } = useShareForm();
  const [isAsking, ask] = useTransition();
  if (wasStopped) {
    return (
      <Notice tone="warn" announce="alert">
        {t("wasStopped")}
      </Notice>
    );
  }
  if (isNoted(status)) {
    const { text, tone } = NOTES[status];
    return (
      <Notice
        tone={tone}
        announce="alert"
        actions={
          <NoticeAction busy={isAsking} onClick={() => ask(share.controller.reload)}>
            {t("reloadCurrent")}
          </NoticeAction>
        }
      >
        {t(text)}
      </Notice>
    );
  }
  if (record.effective_status !== "expired") return null;
  return <Notice tone="warn">{t("expired")}</Notice>;
}
