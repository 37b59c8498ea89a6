import type { DestinationView } from "@rurove/api-client/resources/minutes-destinations";
import { expect, test } from "vitest";
import { chosenContents, contentsRequest, savedContents } from "./save-contents";

type Options = DestinationView["options"];
const place = (options: Partial<Options>): DestinationView => ({
  options: { formats: [], supports_transcript: false, supports_audio: false, picker: false, ...options },
  recordings: [{ stored_bytes: 1, duration_ms: 1 }],
  has_transcript: true,
  transcript_cut: false,
  last_target: null,
  previous: [],
  preview_text: "",
});
const drive = place({ formats: ["docx", "md", "gdoc"], supports_transcript: true, supports_audio: true });
const dropbox = place({ formats: ["docx", "md"], supports_transcript: true, supports_audio: true });
const notion = place({ supports_transcript: true });
const crm = place({});

test.each([
  ["the usual", drive, null, null, { with_audio: false, fmt: "docx" }],
  [
    "all of it",
    drive,
    '{"transcript":true,"audio":true}',
    "gdoc",
    { with_audio: true, with_transcript: true, fmt: "gdoc" },
  ],
  ["a format that only the other place has", dropbox, null, "gdoc", { with_audio: false, fmt: "docx" }],
  [
    "recordings alone",
    dropbox,
    '{"minutes":false,"audio":true}',
    "md",
    { with_audio: true, with_minutes: false },
  ],
  ["recordings, where none are taken", notion, '{"audio":true}', "md", { with_audio: false }],
  ["nothing", notion, '{"minutes":false}', null, null],
  ["nothing, where minutes are all there is", crm, '{"minutes":false}', null, { with_audio: false }],
  ["something unreadable", crm, "[", null, { with_audio: false }],
  ["values of another kind", notion, '{"minutes":0,"transcript":"yes"}', null, { with_audio: false }],
])("%s", (_, view, wishes, format, request) => {
  expect(contentsRequest(chosenContents(view, savedContents.read(wishes), format))).toEqual(request);
});
