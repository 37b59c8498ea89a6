import type { SavedItemPage } from "@rurove/api-client/resources/items";
import { clsx } from "clsx";
import { type ReactNode, useId, useState } from "react";
import { Panel } from "../../ui";
import { MyListRow } from "./entry/my-list-row";
import { GroupHeading } from "./group-heading";
import { groupsOf } from "./groups";
import type { MyList } from "./use-my-list";

export interface RowsProps {
  list: MyList;
  page: SavedItemPage;
  /** Stands below the rows. */
  children: ReactNode;
}

/** The due groups stand in the margin, their rows beside them. One row at a time is open. */
export function WideRows({ list, page, children }: RowsProps) {
  const id = useId();
  const [open, setOpen] = useState<{ id: string; atMemo: boolean } | null>(null);
  return (
    <Panel className="divide-y divide-ink-200 overflow-clip">
      {groupsOf(page, list.shown).map(({ bucket, rows }) => (
        <section
          key={bucket}
          aria-labelledby={bucket ? `${id}-${bucket}` : undefined}
          className={clsx(bucket && "min-[1024px]:grid min-[1024px]:grid-cols-[148px_minmax(0,1fr)]")}
        >
          {bucket && (
            <GroupHeading
              id={`${id}-${bucket}`}
              bucket={bucket}
              count={page.counts[bucket]}
              className="h-13 pl-6 max-[1024px]:h-9 max-[1024px]:border-ink-200 max-[1024px]:border-b"
            />
          )}
          <ul className={clsx("divide-y divide-ink-200", !bucket && "[&>li]:pl-3")}>
            {rows.map((row) => (
              <MyListRow
                key={row.id}
                row={row}
                today={page.today}
                list={list}
                open={open?.id === row.id ? open : null}
                onOpen={(atMemo) => setOpen({ id: row.id, atMemo })}
                onClose={() => setOpen(null)}
              />
            ))}
          </ul>
        </section>
      ))}
      <div className="px-3 py-2">{children}</div>
    </Panel>
  );
}
