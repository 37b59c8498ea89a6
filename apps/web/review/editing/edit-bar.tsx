import { useTranslations } from "../../messages";
import { Badge, Button } from "../../ui";
import { useReview } from "../use-review";
import { useEditing } from "./editing-provider";

/** In place of the tools above the minutes, as high as they are. */
export function EditState() {
  const { isApproved } = useReview();
  const { hasChanges, conflict } = useEditing();
  const t = useTranslations("common.review.editBar");
  const choice = useTranslations("common.review.conflict");
  const left = conflict && (conflict.left > 0 ? choice("left", { count: conflict.left }) : choice("chosen"));
  const unsaved = left ?? (hasChanges && t("unsaved"));
  const draft = isApproved && !conflict && t("newDraftOnSave");
  return (
    <div className="flex min-w-0 flex-[1_1_12rem] items-center gap-2">
      <Badge tone="warn">{t("editing")}</Badge>
      <p role="status" className="phrase min-w-0 text-ink-600 leading-5">
        {unsaved || draft}
        {unsaved && draft && <small className="block text-xs leading-4">{draft}</small>}
      </p>
    </div>
  );
}

export function EditActions() {
  const { isSaving, cancel, finish, conflict } = useEditing();
  const t = useTranslations("common.review");
  const isWaiting = conflict !== null && conflict.left > 0;
  return (
    <>
      <Button type="button" busy={isSaving} onClick={cancel}>
        {t(conflict ? "conflict.back" : "editBar.cancel")}
      </Button>
      <Button
        type="button"
        variant="primary"
        busy={isSaving}
        aria-disabled={isWaiting || undefined}
        onClick={() => finish()}
      >
        {t(isSaving ? "saving" : "editBar.save")}
      </Button>
    </>
  );
}
