import { TRACKERS } from "@rurove/desktop-contract/connectors";
import { expect, test } from "vitest";
import { previewRows } from "../../../web/delivery/csv/preview-rows";
import type { MinutesItem } from "../drafting/minutes-item";
import { trackerCsv } from "./tracker-csv";

test.each(TRACKERS)("the file for %s is what the application has shown", (tracker) => {
  const item = { title: "再テスト", detail: "全件", assignee_text: null, due_text: null } as MinutesItem;
  const { columns, rows } = previewRows(tracker, [{ ...item, saved: false }]);
  const lines = [columns, ...rows].map((cells) => `${cells.join(",")}\r\n`);
  expect(trackerCsv(tracker, [{ item, fields: {} }])).toBe(`\uFEFF${lines.join("")}`);
});

test.each(["=HYPERLINK(A1)", "+1", "-1", "@SUM(A1)", "\t=1"])("no cell is a formula: %j", (title) => {
  const item = { title, detail: "", assignee_text: null, due_text: null } as MinutesItem;
  const [, row = ""] = trackerCsv("jira", [{ item, fields: {} }]).split("\r\n");
  expect(row.startsWith(` ${title},`)).toBe(true);
});
