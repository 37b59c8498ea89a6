import { isItemType } from "@rurove/api-client/minutes-profiles";
import {
  type getSavedItem,
  type getSavedItemsSummary,
  type listSavedItems,
  MEMO_MAX_LENGTH,
  type removeSavedItem,
  type saveItem,
  type saveItems,
} from "@rurove/api-client/resources/items";
import { SEARCH_MAX_LENGTH } from "@rurove/api-client/resources/search";
import type { Context } from "hono";
import { z } from "zod";
import { seedSavedItems } from "../../example/saved-items";
import {
  type FoundItem,
  hasNewerVersion,
  itemTexts,
  itemView,
  mentions,
} from "../../rules/minutes/item-view";
import { savedItemsOf } from "../../rules/minutes/saved-items";
import { visibleMeetings } from "../../rules/rights";
import { timeZoneOf } from "../../rules/time-zone";
import { readBody, readQuery } from "../../server/read-body";
import { conflict, found, notFound } from "../../server/refusal";
import type { AnswerTo, Env, Resource, Service } from "../../service";
import { addDays, dayIn, now } from "../../store/clock";
import type { Member } from "../../store/records/people";
import type { SavedItem } from "../../store/records/saved-items";
import { PAGE } from "./items";

const MOST_AT_ONCE = 100;

type Bucket = "overdue" | "today" | "week" | "later" | "none";

const bucketOf = ({ due_on }: SavedItem, today: string): Bucket => {
  if (due_on === null) return "none";
  if (due_on < today) return "overdue";
  if (due_on === today) return "today";
  return due_on <= addDays(today, 7) ? "week" : "later";
};

const memo = z
  .string()
  .trim()
  .max(MEMO_MAX_LENGTH)
  .nullable()
  .transform((text) => text || null);
const dueOn = z.iso.date().nullable();

type Entry = FoundItem & { saved: SavedItem };

/** Undated entries come last, whatever the direction. */
const byDue = (a: Entry, b: Entry) => (a.saved.due_on ?? "9999").localeCompare(b.saved.due_on ?? "9999");
const latestFirst = (read: (entry: Entry) => string | null) => (a: Entry, b: Entry) =>
  (read(b) ?? "").localeCompare(read(a) ?? "");

const ORDERS = {
  due: byDue,
  saved: latestFirst(({ saved }) => saved.saved_at),
  meeting: latestFirst(({ meeting }) => meeting.created_at),
  done: latestFirst(({ saved }) => saved.done_at),
};

/** A member's own list of items to follow up. */
export function createSavedItems(service: Service): Resource {
  const { store } = service;
  const todayOf = (member: Member) => dayIn(timeZoneOf(store, member));

  /** The item in any version, as long as the member may see its meeting. */
  const findItem = (member: Member, itemId: string): FoundItem | undefined => {
    const minutes = store.minutes.find(({ items }) => items.some(({ id }) => id === itemId));
    const meeting = visibleMeetings(store, member).find(({ id }) => id === minutes?.session_id);
    const item = minutes?.items.find(({ id }) => id === itemId);
    return minutes && meeting && item && { item, minutes, meeting };
  };

  const entriesOf = (member: Member): Entry[] => {
    const visible = new Map(visibleMeetings(store, member).map((meeting) => [meeting.id, meeting]));
    return store.savedItems
      .where(({ member_id }) => member_id === member.id)
      .flatMap((saved) => {
        const minutes = store.minutes.get(saved.minutes_id);
        const meeting = minutes && visible.get(minutes.session_id);
        const item = minutes?.items.find(({ id }) => id === saved.item_id);
        return minutes && meeting && item ? [{ saved, minutes, meeting, item }] : [];
      });
  };

  const entryView = (entry: Entry) => ({
    ...itemView(store, entry),
    memo: entry.saved.memo,
    due_on: entry.saved.due_on,
    done_at: entry.saved.done_at,
    has_newer_version: hasNewerVersion(store, entry),
  });

  const entryId = (member: Member, itemId: string) => `${member.id}.${itemId}`;
  /** Also by the item's id in another version of the minutes. */
  const savedAs = (member: Member, itemId: string): SavedItem | undefined => {
    const entry = store.savedItems.get(entryId(member, itemId));
    const other = !entry && findItem(member, itemId);
    return other ? savedItemsOf(store, member).get(other.item.document_key) : entry;
  };
  const own = (c: Context<Env, "/items/:id/saved">) => savedAs(c.var.member, c.req.param("id"));

  const save = (member: Member, itemId: string): SavedItem | null => {
    const known = savedAs(member, itemId);
    if (known) return known;
    const entry = findItem(member, itemId);
    if (!entry) return null;
    return store.savedItems.put({
      id: entryId(member, itemId),
      member_id: member.id,
      item_id: itemId,
      minutes_id: entry.minutes.id,
      saved_at: now(),
      memo: null,
      due_on: null,
      done_at: null,
    });
  };

  return {
    seed: () => seedSavedItems(service),

    routes(api) {
      api.get("/items/saved", (c) => {
        const { limit, offset, ...query } = readQuery(
          c,
          z.object({
            q: z.string().max(SEARCH_MAX_LENGTH).default(""),
            folder_id: z.string().optional(),
            state: z.enum(["open", "done"]).default("open"),
            due: z.enum(["overdue", "today", "week", "none"]).optional(),
            sort: z.enum(["due", "saved", "meeting", "done"]).optional(),
            ...PAGE,
          }),
        );
        const types = c.req.queries("types")?.filter(isItemType) ?? [];
        const today = todayOf(c.var.member);
        const entries = entriesOf(c.var.member).filter(
          ({ saved, item, minutes, meeting }) =>
            (!query.folder_id || meeting.project_id === query.folder_id) &&
            (types.length === 0 || types.includes(item.type)) &&
            mentions(query.q, [...itemTexts(item), minutes.title, saved.memo]),
        );
        const open = entries.filter(({ saved }) => !saved.done_at);
        const done = entries.filter(({ saved }) => saved.done_at);
        const inBucket = (bucket: Bucket) => open.filter(({ saved }) => bucketOf(saved, today) === bucket);

        const chosen = query.state === "done" ? done : query.due ? inBucket(query.due) : open;
        chosen.sort(ORDERS[query.sort ?? (query.state === "done" ? "done" : "due")]);
        const items = chosen.slice(offset, offset + limit).map(entryView);
        const counts = {
          open: open.length,
          done: done.length,
          overdue: inBucket("overdue").length,
          today: inBucket("today").length,
          week: inBucket("week").length,
          later: inBucket("later").length,
          none: inBucket("none").length,
        };
        return c.json<AnswerTo<typeof listSavedItems>>({
          items,
          total: chosen.length,
          limit,
          offset,
          today,
          counts,
        });
      });

      api.get("/items/saved/summary", (c) => {
        const today = todayOf(c.var.member);
        const open = entriesOf(c.var.member).filter(({ saved }) => !saved.done_at);
        const count = (bucket: Bucket) =>
          open.filter(({ saved }) => bucketOf(saved, today) === bucket).length;
        return c.json<AnswerTo<typeof getSavedItemsSummary>>({
          overdue: count("overdue"),
          due_today: count("today"),
        });
      });

      api.put("/items/saved", async (c) => {
        const { item_ids } = await readBody(
          c,
          z.object({ item_ids: z.array(z.string()).min(1).max(MOST_AT_ONCE) }),
        );
        const saved = item_ids.filter((id) => save(c.var.member, id) !== null);
        return c.json<AnswerTo<typeof saveItems>>({
          saved,
          refused: item_ids.filter((id) => !saved.includes(id)),
        });
      });

      api.get("/items/:id/saved", (c) => {
        const saved = own(c);
        if (!saved && !findItem(c.var.member, c.req.param("id"))) throw notFound();
        const entry = saved && entriesOf(c.var.member).find((one) => one.saved === saved);
        return c.json<AnswerTo<typeof getSavedItem>>({
          saved: saved !== undefined,
          ...(entry && { entry: entryView(entry) }),
        });
      });

      api.put("/items/:id/saved", async (c) => {
        const { done, ...fields } = await readBody(
          c,
          z.object({ done: z.boolean(), due_on: dueOn, memo }).partial(),
        );
        const entry = found(save(c.var.member, c.req.param("id")));
        Object.assign(entry, fields);
        if (done !== undefined) entry.done_at = done ? now() : null;
        return c.json<AnswerTo<typeof saveItem>>({ saved: true });
      });

      api.patch("/items/:id/saved", async (c) => {
        const change = await readBody(
          c,
          z.union([
            z.strictObject({ done: z.boolean() }),
            z.strictObject({ due_on: dueOn }),
            z.strictObject({ memo }),
          ]),
        );
        const entry = found(own(c));
        if ("done" in change) entry.done_at = change.done ? now() : null;
        else Object.assign(entry, change);
        return c.json({});
      });

      api.delete("/items/:id/saved", (c) => {
        const entry = own(c);
        if (entry && (entry.memo || entry.due_on) && c.req.query("confirm") !== "true") {
          throw conflict("saved_item_has_follow_up", { memo: entry.memo, due_on: entry.due_on });
        }
        if (entry) store.savedItems.remove(entry.id);
        return c.json<AnswerTo<typeof removeSavedItem>>({ saved: false });
      });
    },
  };
}
