import { beforeEach, expect, test } from "vitest";
import { FOLDERS } from "../../example/folders";
import { type Call, useLocalService } from "../../testing";

const service = useLocalService();

let misaki: Call;
beforeEach(async () => {
  await service.control("reset");
  misaki = await service.signIn("misaki.sato");
});

const form = (name: string, content: BlobPart, more: Record<string, string> = {}) => {
  const body = new FormData();
  body.set("file", new File([content], name));
  for (const [key, value] of Object.entries({ project_id: FOLDERS.private, title: "研修", ...more }))
    body.set(key, value);
  return body;
};

/** A minute and a half at 16 kHz. */
const wav = (loudness: number, seconds = 90) => {
  const bytes = Buffer.alloc(44 + seconds * 32_000);
  bytes.write("RIFF");
  bytes.write("WAVEfmt ", 8);
  bytes.writeUInt32LE(32_000, 28);
  bytes.writeUInt16LE(16, 34);
  for (let at = 44; at < bytes.length; at += 1000) bytes.writeInt16LE(loudness, at);
  return bytes;
};

test("a transcript becomes a meeting that waits for its minutes", async () => {
  const text = "講師：図面の記号を覚えましょう。\n一覧を貼ります。\n受講者：やってみます。";
  const { body } = await misaki("POST", "sessions/import-transcript", form("研修.txt", text));
  expect(body.status).toBe("stopped");
  const record = (await misaki("GET", `minutes/${body.id}/review`)).body;
  expect(record.minutes).toBeNull();
  expect(
    record.transcript.map(({ speaker_key, source }: { speaker_key: string; source: object }) => [
      speaker_key,
      source,
    ]),
  ).toEqual([
    ["1", { line_start: 1, line_end: 1, speaker_label: "講師" }],
    ["1", { line_start: 2, line_end: 2, speaker_label: "講師" }],
    ["2", { line_start: 3, line_end: 3, speaker_label: "受講者" }],
  ]);
});

test.each([
  ["an unreadable line", "import-transcript", form("a.srt", "1\n00:00:01,000 --> 0:x\nHi"), 422, /line 2/],
  ["no sound file", "upload-audio", form("a.mp3", "hello"), 422, /can't be read/],
  [
    "a folder of others",
    "upload-audio",
    form("a.wav", wav(900, 1), { project_id: FOLDERS.board }),
    404,
    /Not found/,
  ],
])("refuses %s", async (_, path, body, status, message) => {
  const answer = await misaki("POST", `sessions/${path}`, body);
  expect(answer.status).toBe(status);
  expect(answer.body.error.message).toMatch(message);
});

test("recorded sound needs minutes, which are told as numbers", async () => {
  const quota = { stt_used: 1199, stt_quota: 1200 };
  await service.control("member", { email: "misaki.sato@komorebi.example", quota });
  const refused = await misaki("POST", "sessions/upload-audio", form("a.wav", wav(900)));
  expect([refused.status, refused.body.error.details]).toEqual([
    409,
    { message_key: "stt_minutes.insufficient", minutes_left: 1, minutes_needed: 2 },
  ]);
  await service.control("member", { email: "misaki.sato@komorebi.example", quota: { stt_used: 0 } });
  const { body } = await misaki("POST", "sessions/upload-audio", form("a.wav", wav(900)));
  expect(body.status).toBe("transcribing");
});
