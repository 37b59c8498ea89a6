import { expect, it } from "vitest";
import { csvFileName } from "./csv-file-name";

const NOON = Date.UTC(2026, 3, 1, 3);

it.each([
  ["定例会議 4/1", "Web", "定例会議 4_1_Backlog_Web_20260401.csv"],
  [" ", null, "minutes_Backlog_20260401.csv"],
  ["検討中...", " ", "検討中_Backlog_20260401.csv"],
  [".NET勉強会", null, "NET勉強会_Backlog_20260401.csv"],
  ["aux.機器", null, "_aux.機器_Backlog_20260401.csv"],
  ["会".repeat(80), "開発", `${"会".repeat(70)}_Backlog_開発_20260401.csv`],
  [`${"a".repeat(79)}👍`, null, `${"a".repeat(79)}👍_Backlog_20260401.csv`],
])("%j is saved as a name that the shell takes", (meetingTitle, project, name) => {
  expect(csvFileName({ meetingTitle, provider: "backlog", project }, "Asia/Tokyo", NOON)).toBe(name);
});
