import { useState } from "react";
import { UndoIcon } from "../../../icons";
import { useIsPhone } from "../../../lib/viewport";
import { useTranslations } from "../../../messages";
import { AlertDialog, Button, Checkbox } from "../../../ui";
import type { Naming } from "./create-naming";
import { QuoteHighlightedText } from "./quote-highlighted-text";

interface ApplyAllNoticeProps {
  title: string;
  naming: Naming;
}

/** Voices are told apart by a machine: after a change to all that somebody said, it is worth a look. */
export function ApplyAllNotice({ title, naming }: ApplyAllNoticeProps) {
  const t = useTranslations("common.transcriptEdit.speakers");
  const isPhone = useIsPhone();
  const [hide, setHide] = useState(false);
  const close = (review: boolean) => naming.closeReminder({ review, hide });
  return (
    <AlertDialog
      title={title}
      closeLabel={t("notice.close")}
      onClose={() => close(false)}
      footer={
        <div className="flex flex-wrap items-center gap-2">
          <Button
            type="button"
            variant="ghost"
            size="lg"
            className="-ml-4 mr-auto"
            onClick={naming.undoReminder}
          >
            <UndoIcon />
            {t("notice.undo")}
          </Button>
          <Button type="button" size="lg" onClick={() => close(false)}>
            {t("notice.close")}
          </Button>
          <Button type="button" variant="primary" size="lg" data-autofocus="" onClick={() => close(true)}>
            {t("notice.review")}
          </Button>
        </div>
      }
    >
      <div className="flex flex-col gap-2 text-ink-700 [word-break:auto-phrase]">
        <p>{t("notice.why")}</p>
        <p>
          <QuoteHighlightedText text={t(isPhone ? "phone.noticeCheck" : "notice.check")} />
        </p>
        <Checkbox
          label={t("notice.hide")}
          checked={hide}
          onChange={(event) => setHide(event.target.checked)}
        />
      </div>
    </AlertDialog>
  );
}
