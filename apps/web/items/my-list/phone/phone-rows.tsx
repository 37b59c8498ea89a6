import type { SavedItem } from "@rurove/api-client/resources/items";
import { useEffect, useId, useState } from "react";
import { GroupHeading } from "../group-heading";
import { groupsOf } from "../groups";
import type { RowsProps } from "../wide-rows";
import { EntrySheet } from "./entry-sheet";
import { PhoneRow } from "./phone-row";

const SHOWN_AS_MOVED_MS = 2600;

export function PhoneRows({ list, page, children }: RowsProps) {
  const id = useId();
  const [opened, setOpened] = useState<{ row: SavedItem; opener: HTMLElement } | null>(null);
  // As the list has it now; it may also have gone to another page meanwhile.
  const row = opened && (page.items.find((item) => item.id === opened.row.id) ?? opened.row);
  /** An entry whose new due date puts it into another place, with that date */
  const [moved, setMoved] = useState<{ id: string; due: string } | null>(null);
  const hasArrived =
    !opened && page.items.some((item) => item.id === moved?.id && (item.due_on ?? "") === moved.due);
  useEffect(() => {
    if (!hasArrived || !moved) return;
    const button = document.querySelector<HTMLElement>(`[data-open="${moved.id}"]`);
    button?.focus({ preventScroll: true });
    button?.scrollIntoView({ block: "center" });
    const timer = setTimeout(() => setMoved(null), SHOWN_AS_MOVED_MS);
    return () => clearTimeout(timer);
  }, [hasArrived, moved]);

  return (
    <>
      {groupsOf(page, list.shown).map(({ bucket, rows }) => (
        <section key={bucket} aria-labelledby={bucket ? `${id}-${bucket}` : undefined}>
          {bucket && (
            <GroupHeading
              id={`${id}-${bucket}`}
              bucket={bucket}
              count={page.counts[bucket]}
              className="px-4 pt-2.5 pb-1.5"
            />
          )}
          <ul className="border-ink-200 border-y bg-surface">
            {rows.map((item) => (
              <PhoneRow
                key={item.id}
                row={item}
                today={page.today}
                list={list}
                isMoved={hasArrived && item.id === moved?.id}
                onOpen={(opener) => setOpened({ row: item, opener })}
              />
            ))}
          </ul>
        </section>
      ))}
      <div className="px-2 pt-1">{children}</div>
      {row && (
        <EntrySheet
          row={row}
          today={page.today}
          list={list}
          returnFocus={opened.opener}
          onDueChanged={(due) => setMoved({ id: row.id, due })}
          onClose={() => setOpened(null)}
        />
      )}
    </>
  );
}
