import { CSV_MAX_ROWS } from "@rurove/api-client/resources/external-actions";
import { TRACKERS } from "@rurove/desktop-contract/connectors";
import { z } from "zod";
import { trackerCsv } from "../../documents/tracker-csv";
import { csvExportId } from "../../outside/csv-export-id";
import { canBeSent, minutesVersion } from "../../rules/minutes-versions";
import { visibleMeeting } from "../../rules/rights";
import { readBody } from "../../server/read-body";
import { conflict, invalid } from "../../server/refusal";
import { sendFile } from "../../server/send-file";
import type { Resource, Service } from "../../service";

const csvText = z.string().nullish();
const csvList = z.array(z.string()).optional();
const csvSchema = z.object({
  version: z.number().int(),
  provider: z.enum(TRACKERS),
  rows: z
    .array(
      z.object({
        item_id: z.string(),
        fields: z
          .object({
            work_type: csvText,
            priority: csvText,
            assignee: csvText,
            due_date: csvText,
            parent_key: csvText,
            labels: csvList,
            components: csvList,
            categories: csvList,
          })
          .default({}),
      }),
    )
    .min(1)
    .max(CSV_MAX_ROWS),
});

const exportedSchema = z.object({
  version: z.number().int(),
  provider: z.enum(TRACKERS),
  item_ids: z.array(z.string()).min(1).max(CSV_MAX_ROWS),
});

/** Items as a file that Backlog or Jira imports, for members without an account there. */
export const createCsvExport = ({ store }: Service): Resource => ({
  routes(api) {
    api.post("/minutes/:id/external-actions/csv", async (c) => {
      const meeting = visibleMeeting(store, c.var.member, c.req.param("id"));
      const { version, provider, rows } = await readBody(c, csvSchema);
      const minutes = minutesVersion(store, meeting, version);
      if (!canBeSent(store, minutes)) throw conflict();
      const written = rows.map(({ item_id, fields }, index) => {
        const item = minutes.items.find(({ id }) => id === item_id);
        if (!item || item.no_source) throw invalid({ type: "item", loc: ["rows", index, "item_id"] });
        return { item, fields };
      });
      return sendFile(c, `${provider}-v${version}`, "csv", trackerCsv(provider, written));
    });

    // Only the application knows whether the file was saved.
    api.put("/minutes/:id/external-actions/csv", async (c) => {
      const meeting = visibleMeeting(store, c.var.member, c.req.param("id"));
      const { version, provider, item_ids } = await readBody(c, exportedSchema);
      for (const item of minutesVersion(store, meeting, version).items)
        if (item_ids.includes(item.id)) store.csvExports.put({ id: csvExportId(meeting, item, provider) });
      return c.json({});
    });
  },
});
