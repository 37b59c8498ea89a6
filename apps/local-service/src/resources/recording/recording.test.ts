import { beforeEach, describe, expect, test } from "vitest";
import { FOLDERS } from "../../example/folders";
import { exampleId } from "../../store/ids";
import { type Call, useLocalService } from "../../testing";

const service = useLocalService();

let misaki: Call;
let id: string;
const act = (action: string, more: object = {}, recorder_id = "page-1") =>
  misaki("POST", `sessions/${id}/recording`, { recorder_id, action, incomplete: false, ...more });
const segment = (seq: number, text_ja: string) => ({
  speaker_key: "1",
  seq,
  t_start_ms: seq * 1000,
  t_end_ms: seq * 1000 + 900,
  text_ja,
  text_translated: null,
  source_language_durations: { ja: 900 },
});

beforeEach(async () => {
  await service.control("reset");
  misaki = await service.signIn("misaki.sato");
  const wish = { recorder_id: "page-1", project_id: FOLDERS.private, title: "朝会" };
  id = (await misaki("POST", "sessions", wish)).body.id;
});

describe("the lease", () => {
  test("goes to one page at a time; each claim begins a new epoch", async () => {
    expect((await act("claim")).body).toEqual({
      epoch: 1,
      next_seq: 0,
      time_offset_ms: 0,
      transcript_incomplete: false,
    });
    expect((await act("recording", { expected_epoch: 1 })).status).toBe(200);
    expect((await act("claim", {}, "page-2")).status).toBe(409);
    expect((await act("heartbeat", {}, "page-2")).status).toBe(409);
    expect((await act("claim")).body.epoch).toBe(2);
    expect((await act("recording", { expected_epoch: 1 })).status).toBe(409);

    await service.control("recorder", { id, do: "silence" });
    expect((await act("claim", { incomplete: true }, "page-2")).body).toMatchObject({
      epoch: 3,
      transcript_incomplete: true,
    });
    expect((await act("heartbeat")).status).toBe(409);
  });

  test("a recording that was left alone ends by itself, and its recorder can still save", async () => {
    await act("claim");
    await service.control("recorder", { id, do: "abandon" });
    const info = (await misaki("GET", `sessions/${id}/recording`)).body;
    expect(info).toMatchObject({ state: "stopped", stop_reason: "abandoned", lease_active: false });

    const batch = { session_id: id, recorder_id: "page-1", segments: [segment(0, "最後の一言。")] };
    const statuses = [
      await act("claim"),
      await act("interrupt"),
      await act("saving"),
      await misaki("POST", "transcript/segments", batch),
      await act("stop"),
      await misaki("POST", `sessions/${id}/end`, { defer_minutes_generation: true }),
    ].map(({ status }) => status);
    expect(statuses).toEqual([409, 409, 200, 200, 200, 200]);
  });

  test("minutes used up give a grace time, after which nothing is continued but everything can be saved", async () => {
    await act("claim");
    await service.control("grace", { email: "misaki.sato@komorebi.example", minutes: 10 });
    expect((await act("heartbeat")).body.stt_grace_seconds_left).toBeCloseTo(600, -1);
    await service.control("grace", { email: "misaki.sato@komorebi.example", minutes: 0 });
    const refused = await act("claim");
    expect([refused.status, refused.body.error.details.message_key]).toEqual([
      403,
      "stt_minutes.grace_ended",
    ]);
    expect((await act("saving")).status).toBe(200);
  });

  test("new minutes end the grace time in every answer to the page that knows of it, and in none to another", async () => {
    const email = "misaki.sato@komorebi.example";
    await act("claim");
    await service.control("grace", { email, minutes: 10 });
    await act("heartbeat");
    await service.control("member", { email, quota: { stt_used: 0 } });
    for (const action of ["heartbeat", "claim", "heartbeat"]) {
      expect((await act(action)).body.stt_grace_ends_at).toBeNull();
    }
    await service.control("recorder", { id, do: "silence" });
    expect((await act("claim", {}, "page-2")).body).not.toHaveProperty("stt_grace_ends_at");
  });
});

test("only a start can be cancelled, and whoever starts again after the end gets a new meeting", async () => {
  const imported = exampleId("meeting", 7);
  await misaki("POST", `sessions/${imported}/cancel-start`, {});
  expect((await misaki("GET", `minutes/${imported}/review`)).body.session.status).toBe("transcribing");

  await service.control("recorder", { id, do: "abandon" });
  const wish = { recorder_id: "page-1", project_id: FOLDERS.private, title: "朝会" };
  const again = (await misaki("POST", "sessions", wish)).body.id;
  expect(again).not.toBe(id);
  await misaki("POST", `sessions/${again}/cancel-start`, { recorder_id: "page-1" });
  expect((await misaki("GET", `minutes/${again}/review`)).status).toBe(404);
});

test("segments keep their ids when they come again, fill gaps from below and are never refused for their content", async () => {
  await act("claim");
  const post = (...segments: object[]) =>
    misaki("POST", "transcript/segments", { session_id: id, recorder_id: "page-1", segments });
  const stored = async () => (await misaki("GET", `minutes/${id}/review`)).body.transcript;

  await post(segment(5, "五番"));
  const [before] = await stored();
  await post(segment(5, "五番です"), segment(2, "二番"), { seq: 3, speaker_key: 7, text_ja: null });
  const after = await stored();
  expect(after.map(({ text_ja }: { text_ja: string }) => text_ja)).toEqual(["二番", "", "五番です"]);
  expect(after[2].id).toBe(before.id);
  expect((await act("claim")).body).toMatchObject({ next_seq: 6, time_offset_ms: 5900 });
});

test("a sentence that comes late stands where it was said", async () => {
  await act("claim");
  const late = { ...segment(9, "遅れた二番"), t_start_ms: 2000, t_end_ms: 2900 };
  const timeless = { ...segment(3, "時刻なし"), t_start_ms: null, t_end_ms: null };
  const segments = [segment(1, "一番"), timeless, segment(4, "四番"), late];
  await misaki("POST", "transcript/segments", { session_id: id, recorder_id: "page-1", segments });
  const { transcript } = (await misaki("GET", `minutes/${id}/review`)).body;
  const texts = transcript.map(({ text_ja }: { text_ja: string }) => text_ja);
  expect(texts).toEqual(["一番", "時刻なし", "遅れた二番", "四番"]);
});

test("who may not record: no seat, no minutes, another recording running, incident", async () => {
  const start = async (name: string) => {
    const call = await service.signIn(name);
    const { id: project_id } = (await call("POST", "projects/personal", {})).body;
    return call("POST", "sessions", { recorder_id: "page-9", project_id, title: "x" });
  };
  expect((await start("daisuke.kobayashi")).body.error.details.message_key).toBe("seat.required");
  expect((await start("kenta.suzuki")).status).toBe(409);
  await service.control("member", { email: "misaki.sato@komorebi.example", quota: { stt_used: 1200 } });
  expect((await start("misaki.sato")).body.error.details.message_key).toBe("stt_minutes.exhausted");
  await service.control("incident", { features: ["recording"] });
  expect((await start("misaki.sato")).body.error.code).toBe("incident.blocked");
});

test("who is removed from the folder while he records loses no word; then its owner has his rights", async () => {
  const yumi = await service.signIn("yumi.tanaka");
  const wish = { recorder_id: "page-7", project_id: FOLDERS.factory, title: "点検" };
  const own = (await yumi("POST", "sessions", wish)).body.id;
  const control = (action: string) =>
    yumi("POST", `sessions/${own}/recording`, { recorder_id: "page-7", action, incomplete: false });
  await control("claim");
  await yumi("POST", `sessions/${own}/audio-recordings`, { idempotency_key: "a" });
  const { members } = (await misaki("GET", `projects/${FOLDERS.factory}`)).body;
  const { user_id } = members.find(({ email }: { email: string }) => email.startsWith("yumi."));
  await misaki("DELETE", `projects/${FOLDERS.factory}/members/${user_id}`);

  const batch = { session_id: own, recorder_id: "page-7", segments: [segment(0, "最後まで")] };
  const listed = async () =>
    (await yumi("GET", "sessions")).body.sessions.some((row: { id: string }) => row.id === own);
  expect([
    (await control("heartbeat")).status,
    (await yumi("POST", "transcript/segments", batch)).status,
  ]).toEqual([200, 200]);
  expect(await listed()).toBe(false);
  expect((await misaki("DELETE", `sessions/${own}`)).status).toBe(403);

  await control("stop");
  await yumi("POST", `sessions/${own}/end`, { defer_minutes_generation: true });
  expect((await yumi("GET", `sessions/${own}/recording`)).status).toBe(200);
  await service.control("audio", { id: own, state: "ready" });
  expect((await yumi("GET", `sessions/${own}/recording`)).status).toBe(404);
  expect((await misaki("DELETE", `sessions/${own}`)).status).toBe(200);
});
