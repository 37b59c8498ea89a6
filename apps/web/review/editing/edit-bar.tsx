import { useTranslations } from "../../messages";
import { Badge, Button } from "../../ui";
import type { MinutesEditing } from "./use-minutes-editing";

interface EditBarProps {
  editing: MinutesEditing;
  approved: boolean;
  onCancel: () => void;
  onSave: () => void;
}

/** In place of the tools above the minutes, as high as they are. */
export function EditState({ editing, approved }: Pick<EditBarProps, "editing" | "approved">) {
  const t = useTranslations("common.review.editBar");
  const unsaved = editing.hasChanges && t("unsaved");
  const draft = approved && t("newDraftOnSave");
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

export function EditActions({ editing, onCancel, onSave }: Omit<EditBarProps, "approved">) {
  const t = useTranslations("common.review");
  return (
    <>
      <Button type="button" busy={editing.isSaving} onClick={onCancel}>
        {t("editBar.cancel")}
      </Button>
      <Button type="button" variant="primary" busy={editing.isSaving} onClick={onSave}>
        {t(editing.isSaving ? "saving" : "editBar.save")}
      </Button>
    </>
  );
}
