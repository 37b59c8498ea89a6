import { expect, test } from "vitest";
import { ARTIFACT_FORMATS } from "./artifact-formats";
import { safeDownloadName } from "./safe-download-name";

const word = (name: string) => safeDownloadName(name, ARTIFACT_FORMATS.docx.mime, "document");
const text = (name: string) => safeDownloadName(name, "text/plain", "document");

test.each([
  ["議事録_第3回 定例会（4月）.docx", "議事録_第3回 定例会（4月）.docx"],
  ["report.DOCX", "report.docx"],
  ["か\u3099.docx", "が.docx"],
])("offers %j as %j", (suggested, offered) => expect(word(suggested)).toBe(offered));

test.each([
  "report.docx.",
  " report.docx",
  "report .docx",
  "report.pdf",
  ".docx",
  "a/b.docx",
  "a\\b.docx",
  "a%2Fb.docx",
  "..a.docx",
  "COM¹.docx",
  "aux.old.docx",
  "NUL.docx",
  "xcod\u202e.docx",
  "a\ud800.docx",
  "a\nb.docx",
])("refuses %j", (suggested) => expect(word(suggested)).toBeNull());

test("a long name loses whole characters and keeps its extension", () => {
  const family = "👨‍👩‍👧";
  expect(text(`${"あ".repeat(100)}.txt`)).toBe(`${"あ".repeat(78)}.txt`);
  expect(text(`${"a".repeat(230)}${family}.txt`)).toBe(`${"a".repeat(230)}.txt`);
  // What the cut leaves must be a sound name too.
  expect(text(`${"a".repeat(235)}.${"あ"}.txt`)).toBeNull();
});

test("the kind of file decides which types it may have", () => {
  expect(safeDownloadName("recording-2026-04-01.ogg", "audio/ogg", "audio")).toBe("recording-2026-04-01.ogg");
  expect(safeDownloadName("recording.ogg", "audio/ogg", "document")).toBeNull();
  expect(safeDownloadName("a.constructor", "constructor", "document")).toBeNull();
});
