import { expect, test } from "vitest";
import { withEnding } from "./save-dialog";

const word = { defaultPath: "議事録.docx", filters: [{ name: "Word", extensions: ["docx"] }] };
const sound = { defaultPath: "a.mp3", filters: [{ name: "", extensions: ["wav", "mp3"] }] };

test.each([
  ["/home/mei/minutes", word, "/home/mei/minutes.docx"],
  ["/home/mei/v1.2", word, "/home/mei/v1.2.docx"],
  ["/home/mei/MINUTES.DOCX", word, "/home/mei/MINUTES.DOCX"],
  ["/home/mei/talk.wav", sound, "/home/mei/talk.wav"],
  ["/home/mei/talk", sound, "/home/mei/talk.mp3"],
  ["/home/mei/notes", { defaultPath: "notes.md" }, "/home/mei/notes"],
])("%s is saved under its ending", (typed, options, path) => {
  expect(withEnding(typed, options)).toBe(path);
});
