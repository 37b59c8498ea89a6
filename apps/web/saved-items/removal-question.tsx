import type { SavedItemConflict } from "@rurove/api-client/resources/items";
import { useLocale } from "use-intl";
import { useTranslations } from "../messages";
import { FormDialog } from "../ui";
import { formatDueDate } from "./due-dates";

interface RemovalQuestionProps {
  wouldBeLost: SavedItemConflict;
  onAgree: () => void;
  onClose: () => void;
}

/** Nobody loses a memo or a date of his own with a single press. */
export function RemovalQuestion({ wouldBeLost: { memo, due_on }, onAgree, onClose }: RemovalQuestionProps) {
  const t = useTranslations("common.savedItems.confirm");
  const locale = useLocale();
  return (
    <FormDialog
      title={t("title")}
      submitLabel={t("remove")}
      tone="danger"
      onSubmit={onAgree}
      onClose={onClose}
    >
      <p className="phrase">{t("body")}</p>
      <dl className="grid gap-y-0.5 rounded-control bg-ink-100 px-3.5 py-3 [&_dt:not(:first-child)]:mt-2 [&_dt]:text-ink-600 [&_dt]:text-xs">
        {memo && (
          <>
            <dt>{t("memo")}</dt>
            <dd className="whitespace-pre-line break-words">{memo}</dd>
          </>
        )}
        {due_on && (
          <>
            <dt>{t("due")}</dt>
            <dd className="num">{formatDueDate(due_on, locale, "long")}</dd>
          </>
        )}
      </dl>
    </FormDialog>
  );
}
