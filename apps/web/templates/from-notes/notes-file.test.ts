import { expect, test } from "vitest";
import { nameFromFile, notesFileProblem } from "./notes-file";

test.each([
  ["Weekly_sync--notes.v2.docx", "Weekly sync notes.v2"],
  ["購買会議_議事録.pdf", "購買会議 議事録"],
  [`${"長".repeat(120)}.txt`, "長".repeat(100)],
])("a template made of %s has a name", (file, name) => {
  expect(nameFromFile(file)).toBe(name);
});

const MIB = 1024 * 1024;
test.each([
  ["a.DOCX", 10 * MIB, null],
  ["a.md", 10 * MIB + 1, "sizeError"],
  ["a.doc", 1, "typeError"],
])("whether %s of %i bytes can be read", (name, size, problem) => {
  expect(notesFileProblem({ name, size })).toBe(problem);
});
