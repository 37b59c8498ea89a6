import { useTranslations } from "../../messages";
import { Button } from "../../ui";

interface RemovedLineProps {
  /** What was removed: an item or a section */
  itemKey: string;
  title: string;
  onTakeBack: (key: string) => void;
}

/** In the place of what was removed, until the next save. */
export function RemovedLine({ itemKey, title, onTakeBack }: RemovedLineProps) {
  const t = useTranslations("common.review.removed");
  const undo = useTranslations("common.adminInteraction")("undo");
  return (
    <div
      data-removed={itemKey}
      className="flex min-h-10 flex-wrap items-center gap-x-3 gap-y-1 bg-ink-100 px-4 py-1 text-ink-600 text-sm max-sm:[&_button]:min-h-touch"
    >
      <p role="status" className="phrase min-w-0 flex-1">
        {title.trim() ? t("titled", { title }) : t("untitled")}
      </p>
      <Button type="button" size="sm" onClick={() => onTakeBack(itemKey)}>
        {undo}
      </Button>
    </div>
  );
}
