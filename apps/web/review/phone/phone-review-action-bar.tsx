import { useState } from "react";
import { MoreIcon } from "../../icons";
import { TitleDialog } from "../../meeting-actions/title/title-dialog";
import { useTranslations } from "../../messages";
import { Button, IconButton, PhoneActionBar } from "../../ui";
import { useEditing } from "../editing/editing-provider";
import { ApproveButton } from "../head/top-actions";
import { useOutput } from "../output/output-provider";
import { PhoneSendButton } from "../sending/send-button";
import { useReview } from "../use-review";
import { MoreSheet } from "./more-sheet";

interface PhoneReviewActionBarProps {
  /** Null while there is nothing to rate */
  onRate: (() => void) | null;
}

/** The one thing to do next, within reach of the thumb; all else is in a sheet. */
export function PhoneReviewActionBar({ onRate }: PhoneReviewActionBarProps) {
  const { review, isApproved, rename } = useReview();
  const editing = useEditing();
  const output = useOutput();
  const [sheet, setSheet] = useState<"more" | "rename" | null>(null);
  const t = useTranslations("common.review");
  const openMore = () => {
    const { status, retry } = output.document;
    if (status === "failed") retry();
    setSheet("more");
  };
  const { conflict } = editing;
  const canSave = conflict ? conflict.left === 0 : editing.hasChanges;
  const save = (
    <Button
      type="button"
      variant="primary"
      size="lg"
      className="flex-1"
      busy={editing.isSaving}
      aria-disabled={!canSave || undefined}
      title={editing.hasChanges ? undefined : t("saveDraftUnchanged")}
      onClick={() => canSave && editing.finish({ asks: true })}
    >
      {t(editing.isSaving ? "saving" : "saveDraft")}
    </Button>
  );
  return (
    <>
      <PhoneActionBar label={t("phone.actions")}>
        {editing.edit ? (
          <>
            <Button
              type="button"
              size="lg"
              className="flex-1"
              busy={editing.isSaving}
              onClick={editing.cancel}
            >
              {t(conflict ? "conflict.back" : "editBar.cancel")}
            </Button>
            {save}
          </>
        ) : (
          <>
            {!isApproved && review.session.can_decide && (
              <span className="flex-1 *:w-full [&_button]:w-full">
                <ApproveButton />
              </span>
            )}
            {!isApproved && !review.session.can_decide && save}
            {isApproved && <PhoneSendButton />}
            <IconButton label={t("phone.more")} size="lg" aria-haspopup="dialog" onClick={openMore}>
              <MoreIcon size={20} />
            </IconButton>
          </>
        )}
      </PhoneActionBar>
      {sheet === "more" && (
        <MoreSheet onRename={() => setSheet("rename")} onRate={onRate} onClose={() => setSheet(null)} />
      )}
      {sheet === "rename" && (
        <TitleDialog
          heading={t("renameTitle")}
          label={t("itemTitle")}
          submitLabel={t("phone.renameSave")}
          title={review.session.title}
          error={rename.error}
          onSave={rename.run}
          onClose={() => setSheet(null)}
        />
      )}
    </>
  );
}
