import { createHash } from "node:crypto";
import { get } from "node:http";
import { beforeAll, expect, test } from "vitest";
import { FOLDERS } from "../../example/folders";
import { exampleId } from "../../store/ids";
import { type Call, useLocalService } from "../../testing";

const service = useLocalService();
const MS = 32;

let misaki: Call;
let id: string;
beforeAll(async () => {
  misaki = await service.signIn("misaki.sato");
  const wish = { recorder_id: "page-1", project_id: FOLDERS.private, title: "録音" };
  id = (await misaki("POST", "sessions", wish)).body.id;
});

const sine = (ms: number) => {
  const bytes = Buffer.alloc(ms * MS);
  for (let at = 0; at < bytes.length; at += 2) bytes.writeInt16LE(Math.round(8000 * Math.sin(at / 20)), at);
  return bytes;
};

/** As the application's shell asks: the storage host, looked up to be this service. */
const fetchStored = (url: string, headers: Record<string, string> = {}) =>
  new Promise<{ status?: number; headers: Record<string, unknown>; body: Buffer }>((resolve) => {
    const { host, pathname } = new URL(url);
    get(new URL(pathname, service.origin()), { headers: { ...headers, host } }, async (response) => {
      const chunks: Buffer[] = [];
      for await (const chunk of response) chunks.push(chunk);
      resolve({ status: response.statusCode, headers: response.headers, body: Buffer.concat(chunks) });
    });
  });

test("uploaded parts become a recording with a span for each run, to be played in pieces and downloaded as Ogg", async () => {
  const recording = (await misaki("POST", `sessions/${id}/audio-recordings`, { idempotency_key: "a" })).body;
  const put = (sequence: number, start: number, bytes: Buffer) =>
    misaki("PUT", `audio-recordings/${recording.id}/parts/${sequence}`, bytes, {
      "x-audio-sha256": "",
      "x-audio-start-ms": String(start),
      "x-audio-epoch": "1",
    });
  const finalize = () =>
    misaki("POST", `audio-recordings/${recording.id}/finalize`, { part_count: 3, session_duration_ms: 7000 });

  const first = sine(2000);
  const sha256 = createHash("sha256").update(first).digest("hex");
  // Whoever gets no answer sends it again, while the first one may still be arriving.
  for (const { body } of await Promise.all([put(0, 0, first), put(0, 0, first)])) {
    expect(body).toEqual({ sequence: 0, stored_bytes: first.length, sha256 });
  }
  await put(2, 5000, sine(1000));
  expect((await finalize()).status).toBe(409);
  await put(1, 2000, sine(1000));
  expect((await finalize()).body.state).toBe("finalizing");
  await expect
    .poll(async () => (await misaki("GET", `sessions/${id}/audio-recordings`)).body[0].state)
    .toBe("ready");
  const [ready] = (await misaki("GET", `sessions/${id}/audio-recordings`)).body;
  expect(ready).toMatchObject({ duration_ms: 4000, stored_bytes: 4000 * MS });
  expect(ready.spans).toEqual([
    { session_start_ms: 0, session_end_ms: 3000, media_start_ms: 0, media_end_ms: 3000 },
    { session_start_ms: 5000, session_end_ms: 6000, media_start_ms: 3000, media_end_ms: 4000 },
  ]);

  const { url } = (await misaki("POST", `audio-recordings/${recording.id}/playback-grant`)).body;
  const wav = await fetchStored(url);
  expect([wav.status, wav.headers["content-type"], wav.body.length]).toEqual([
    200,
    "audio/wav",
    44 + 4000 * MS,
  ]);
  expect(wav.body.subarray(44, 44 + first.length).equals(first)).toBe(true);
  const piece = await fetchStored(url, { range: "bytes=40-1043" });
  expect([piece.status, piece.headers["content-range"]]).toEqual([206, `bytes 40-1043/${wav.body.length}`]);
  expect(piece.body.equals(wav.body.subarray(40, 1044))).toBe(true);
  expect((await fetchStored(url, { range: "bytes=999999999-" })).status).toBe(416);

  const grant = (await misaki("POST", `audio-recordings/${recording.id}/download-grant`)).body;
  const ogg = await fetchStored(grant.url);
  expect(ogg.headers["content-disposition"]).toBe(`attachment; filename="${grant.filename}"`);
  expect(ogg.body.subarray(0, 4).toString()).toBe("OggS");
});

test("a recording that was dropped is gone, and its key starts a new one", async () => {
  const create = async () =>
    (await misaki("POST", `sessions/${id}/audio-recordings`, { idempotency_key: "b" })).body.id;
  const first = await create();
  expect(await create()).toBe(first);
  await misaki("POST", `audio-recordings/${first}/abort`);
  expect((await misaki("POST", `audio-recordings/${first}/heartbeat`)).status).toBe(404);
  expect(await create()).not.toBe(first);
});

test("example recordings sound while somebody speaks, from whatever place they are read", async () => {
  const { url } = (await misaki("POST", `audio-recordings/${exampleId("recording", 1)}/playback-grant`)).body;
  const from = 44 + 10_000 * MS;
  const whole = await fetchStored(url, { range: `bytes=${from}-${from + 1000 * MS - 1}` });
  const later = await fetchStored(url, { range: `bytes=${from + 501}-${from + 1000 * MS - 1}` });
  expect(new Set(whole.body).size).toBeGreaterThan(50);
  expect(later.body.equals(whole.body.subarray(501))).toBe(true);
});
