import { isItemType } from "@rurove/api-client/minutes-profiles";
import type { listItems } from "@rurove/api-client/resources/items";
import { SEARCH_MAX_LENGTH } from "@rurove/api-client/resources/search";
import { z } from "zod";
import { approvedItems, itemTexts, itemView, meetingDay, mentions } from "../../rules/minutes/item-view";
import { savedItemsOf } from "../../rules/minutes/saved-items";
import { readQuery } from "../../server/read-body";
import type { AnswerTo, Resource, Service } from "../../service";

export const PAGE = {
  limit: z.coerce.number().int().min(1).max(100).default(20),
  offset: z.coerce.number().int().min(0).default(0),
};

/** Decisions, tasks and the like across all approved minutes. */
export const createItems = ({ store }: Service): Resource => ({
  routes(api) {
    api.get("/items", (c) => {
      const { limit, offset, ...query } = readQuery(
        c,
        z.object({
          folder_id: z.string().optional(),
          date_from: z.iso.date().optional(),
          date_to: z.iso.date().optional(),
          q: z.string().max(SEARCH_MAX_LENGTH).default(""),
          ...PAGE,
        }),
      );
      const types = c.req.queries("types")?.filter(isItemType) ?? [];
      const found = approvedItems(store, c.var.member).filter(({ item, meeting }) => {
        const day = meetingDay(store, meeting);
        return (
          (!query.folder_id || meeting.project_id === query.folder_id) &&
          (!query.date_from || day >= query.date_from) &&
          (!query.date_to || day <= query.date_to) &&
          (types.length === 0 || types.includes(item.type)) &&
          mentions(query.q, itemTexts(item))
        );
      });
      const saved = savedItemsOf(store, c.var.member);
      const items = found.slice(offset, offset + limit).map((entry) => ({
        ...itemView(store, entry),
        no_source_flag: entry.item.no_source,
        saved: saved.has(entry.item.document_key),
      }));
      return c.json<AnswerTo<typeof listItems>>({ items, total: found.length, limit, offset });
    });
  },
});
