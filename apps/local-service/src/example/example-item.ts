import type { MinutesItem } from "../drafting/minutes-item";
import { found } from "../server/refusal";
import { exampleId } from "../store/ids";
import type { Minutes } from "../store/records/minutes";
import type { Store } from "../store/store";

/** An item of an example meeting, found by its words. */
export function exampleItem(
  { minutes }: Store,
  meeting: number,
  version: number,
  title: string,
): { minutes: Minutes; item: MinutesItem } {
  const session = exampleId("meeting", meeting);
  const row = found(
    minutes.find((candidate) => candidate.session_id === session && candidate.version === version),
  );
  return { minutes: row, item: found(row.items.find((item) => item.title === title)) };
}
