import { useTranslations } from "../../messages";
import { Button } from "../../ui";

interface RemovedEntryProps {
  /** For `useNextFocus` */
  entry: string;
  /** A line has none that would say more than that it was one. */
  name?: string;
  onUndo: () => void;
}

/** Stands in the place of what was removed, until the template is saved. */
export function RemovedEntry({ entry, name, onUndo }: RemovedEntryProps) {
  const t = useTranslations("settings.templateOutline");
  return (
    <div
      data-entry={entry}
      className="flex items-center gap-3 rounded-control bg-ink-100 py-1.5 pr-1.5 pl-3.5 text-ink-600"
    >
      <span role="status" className="wrap-anywhere phrase min-w-0 flex-1">
        {name === undefined ? t("lineDeleted") : t("sectionDeleted", { name })}
      </span>
      <Button type="button" size="sm" className="max-sm:min-h-touch" onClick={onUndo}>
        {t("undo")}
      </Button>
    </div>
  );
}
