import { useTranslations } from "../../messages";
import { MeetingBlock } from "./meeting-block";
import type { MeetingLayoutProps } from "./meeting-grid";
import { SelectAllBox } from "./select-boxes";
import { SortButton } from "./sort-button";

/** The meetings in a window too narrow for columns. */
export function MeetingBlocks({ table, selection, openMenu, onMenuChange }: MeetingLayoutProps) {
  const t = useTranslations("common.sessions");
  const dir = table.sort?.key === "session" ? table.sort.dir : null;
  return (
    <>
      <div className="flex items-center text-ink-600 text-xs">
        <SelectAllBox selection={selection} className="pr-2 pl-5" />
        <SortButton label={t("columnSession")} dir={dir} onClick={() => table.sortBy("session")} />
      </div>
      <ul aria-label={t("home")}>
        {table.rows.map((row) => (
          <MeetingBlock
            key={row.id}
            row={row}
            selection={selection}
            isMenuOpen={openMenu === row.id}
            onMenuChange={(isOpen) => onMenuChange(row.id, isOpen)}
          />
        ))}
      </ul>
    </>
  );
}
