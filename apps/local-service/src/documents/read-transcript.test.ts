import { describe, expect, test } from "vitest";
import { readTranscript } from "./read-transcript";

const read = async (name: string, text: string) =>
  (await readTranscript(name, Buffer.from(text))).map(({ speaker, text: said, startMs, lines }) => [
    speaker,
    said,
    startMs,
    lines.join("-"),
  ]);

describe("transcripts made elsewhere", () => {
  test.each([
    [
      "a.vtt",
      "WEBVTT\n\nNOTE made by hand\n\n1\n00:01.000 --> 00:04.000 align:start\n<v 講師>始めます。</v>\n続けます。\n\n01:00:05.500 --> 01:00:06.000\n受講者: はい。\n",
      [
        ["講師", "始めます。 続けます。", 1000, "7-8"],
        ["受講者", "はい。", 3_605_500, "11-11"],
      ],
    ],
    ["a.srt", "1\r\n00:00:01,000 --> 00:00:02,000\r\nHello\r\n", [[null, "Hello", 1000, "3-3"]]],
    [
      "notes.TXT",
      "\uFEFF佐藤：10:30に始めます。\n\n10:30 開始\nhttps://rurove.example\n",
      [
        ["佐藤", "10:30に始めます。", null, "1-1"],
        [null, "10:30 開始", null, "3-3"],
        [null, "https://rurove.example", null, "4-4"],
      ],
    ],
  ])("%s", async (name, text, lines) => {
    expect(await read(name, text)).toEqual(lines);
  });

  test.each([
    [
      "a time that is none",
      "a.srt",
      "1\n00:00:01,000 --> 00:00:02,000\nja\n\n2\n00:00:99,000 --> 00:01:00,000\nne",
      /line 6$/,
    ],
    ["an end before the start", "a.vtt", "WEBVTT\n\n00:05.000 --> 00:04.000\nno", /line 3$/],
    ["nothing said", "a.txt", " \n\n", /can't be read$/],
    ["a broken Word file", "a.docx", "PK no", /can't be read$/],
    ["another kind of file", "a.exe", "MZ", /can't be read$/],
  ])("refuses %s", async (_, name, text, message) => {
    await expect(read(name, text)).rejects.toThrow(message);
  });

  test("refuses text in another encoding instead of storing broken letters", async () => {
    await expect(readTranscript("a.txt", Buffer.from([0x82, 0xa0, 0x82, 0xa2]))).rejects.toThrow();
  });
});
