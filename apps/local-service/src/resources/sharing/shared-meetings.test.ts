import { request } from "node:http";
import type { ShareSettings } from "@rurove/api-client/resources/shares";
import { beforeEach, describe, expect, test } from "vitest";
import { exampleId } from "../../store/ids";
import { type Call, useLocalService } from "../../testing";

const service = useLocalService();
const id = exampleId("meeting", 1);
const base = `sessions/${id}/shares/meeting`;
/** Kenta is recording it. */
const running = exampleId("meeting", 3);
const PASSCODE = "482915";
let misaki: Call;
beforeEach(async () => {
  await service.control("reset");
  // Else the example goes on talking there, between the sentences of a slow test.
  await service.control("recorder", { id: running, do: "take" });
  misaki = await service.signIn("misaki.sato");
});

/** Starts a share, or changes the one that runs. */
const share = async (
  as: Call,
  path: string,
  settings: Partial<ShareSettings>,
  { passcode, mode }: { passcode?: string; mode?: "start" } = {},
) => {
  const { version, policy_fingerprint, settings: known } = (await as("GET", path)).body;
  const wish = { expected_version: version, policy_fingerprint, request_id: "r", passcode };
  const body = { ...wish, settings: { ...known, ...settings } };
  const done = mode
    ? await as("POST", `${path}/application`, { ...body, mode })
    : await as("PUT", path, body);
  expect(done.status).toBe(200);
};

/** Somebody with the link, in a browser of his own. */
const open = async (path = base) => {
  const { share_url } = (await misaki("GET", path)).body;
  const [, short, token] = /^\/s\/(.*)#(.*)$/.exec(share_url) ?? [];
  const shareId = Buffer.from(short ?? "", "base64url")
    .toString("hex")
    .replace(/^(.{8})(.{4})(.{4})(.{4})/, "$1-$2-$3-$4-");
  const headers: Record<string, string> = { "x-meeting-share": token ?? "" };
  const call = (method: string, path: string, body?: unknown) =>
    service.anonymous(method, `shared-meetings/${shareId}/${path}`, body, headers);
  return {
    headers,
    url: `${service.origin()}/api/v1/shared-meetings/${shareId}`,
    call,
    async enter(passcode = PASSCODE) {
      const entered = await call("POST", "guest-session", { passcode });
      headers.cookie = entered.headers.get("set-cookie")?.split(";")[0] ?? "";
      return entered.status;
    },
  };
};

test("a guest needs the passcode, and then reads what is shared and no more", async () => {
  const { call, enter } = await open();
  expect((await call("GET", "gate")).body).toEqual({ auth_required: "passcode" });
  expect((await call("GET", "content")).status).toBe(403);
  expect(await enter("000000")).toBe(403);
  expect(await enter()).toBe(200);

  expect((await call("GET", "gate")).body.content).toEqual({ minutes: true, transcript: true, audio: false });
  expect((await call("GET", "content")).body).toMatchObject({ minutes: { version: 2 }, audio: null });
  const { segments, has_more } = (await call("GET", "transcript?limit=200")).body;
  expect([segments.length, has_more]).toEqual([21, false]);

  await misaki("DELETE", `${base}/activation`, { request_id: "r" });
  expect((await call("GET", "gate")).status).toBe(404);
});

// macOS has one loopback address.
test.skipIf(process.platform === "darwin")(
  "whoever guesses passcodes locks out himself, and no guest elsewhere",
  async () => {
    const { headers, url, enter } = await open();
    const guessFrom = (localAddress: string) =>
      new Promise<number | undefined>((resolve, reject) => {
        request(`${url}/guest-session`, { method: "POST", headers, localAddress, family: 4 }, (answer) => {
          answer.resume();
          resolve(answer.statusCode);
        })
          .on("error", reject)
          .end(JSON.stringify({ passcode: "000000" }));
      });
    const answers = [];
    for (let guess = 0; guess < 6; guess += 1) answers.push(await guessFrom("127.0.0.2"));
    expect(answers).toEqual([403, 403, 403, 403, 403, 429]);
    expect(await enter()).toBe(200);
  },
);

test.each([
  ["another passcode", undefined],
  ["another link", "start"],
] as const)("%s asks everybody anew who has entered already", async (_change, mode) => {
  const before = await open();
  await before.enter();
  await share(misaki, base, {}, { passcode: "135790", mode });
  const { call, headers, enter } = await open();
  headers.cookie = before.headers.cookie ?? "";
  expect((await call("GET", "gate")).body).toEqual({ auth_required: "passcode" });
  expect((await call("GET", "content")).status).toBe(403);
  expect([await enter(), await enter("135790")]).toEqual([403, 200]);
});

test("whoever manages a link can open it, whoever else it is meant for", async () => {
  const lan = (await misaki("GET", `sessions/${id}/share-recipient-options?q=lan`)).body.users[0].id;
  await share(misaki, base, { audience: "named", recipient_user_ids: [lan] });
  const { headers, url } = await open();
  const gateFor = async (as: Call) =>
    (await as("GET", `${new URL(url).pathname}/gate`, undefined, headers)).status;
  expect(
    await Promise.all(
      ["misaki.sato", "lan.nguyen", "kenta.suzuki"].map(async (name) => gateFor(await service.signIn(name))),
    ),
  ).toEqual([200, 200, 403]);
});

test("without the transcript nothing of it is quoted", async () => {
  await share(misaki, base, { audience: "public" });
  const { call } = await open();
  const sources = async () => {
    const { minutes } = (await call("GET", "content")).body;
    return JSON.stringify(minutes).match(/根拠：|source: |"evidence_quotes":{"/g)?.length ?? 0;
  };
  expect(await sources()).toBeGreaterThan(18);
  await share(misaki, base, { transcript: false });
  expect(await sources()).toBe(0);
});

test("the sound of all recordings comes from the service, as long as it is shared", async () => {
  await share(misaki, base, { audience: "public", audio: true });
  const { call } = await open();
  const { audio } = (await call("GET", "content")).body;
  expect([audio.duration_ms, audio.spans.length]).toEqual([52 * 60_000, 1]);
  const { url } = (await call("POST", `audio/${audio.recording_id}/playback`, {})).body;
  expect(new URL(url).origin).toBe(service.origin());

  const listen = (range: string) => fetch(url, { headers: { range } });
  const end = await listen("bytes=-64000");
  expect([end.status, (await end.arrayBuffer()).byteLength]).toEqual([206, 64_000]);

  const whole = (await listen("bytes=0-")).body?.getReader();
  await whole?.read();
  await share(misaki, base, { transcript: false });
  expect((await whole?.read())?.done).toBe(false);
  await share(misaki, base, { audio: false });
  expect((await listen("bytes=0-")).status).toBe(404);
  const rest = async () => {
    while (!(await whole?.read())?.done);
  };
  await expect(rest()).rejects.toThrow();
});

describe("of a transcript that goes on", () => {
  const live = `sessions/${running}/shares/live`;
  let kenta: Call;
  beforeEach(async () => {
    kenta = await service.signIn("kenta.suzuki");
    await share(kenta, live, { audience: "public" }, { mode: "start" });
  });
  const say = (seq: number, text_ja: string, text_translated: string | null = null) =>
    kenta("POST", "transcript/segments", {
      session_id: running,
      segments: [
        {
          seq,
          speaker_key: "1",
          text_ja,
          text_translated,
          t_start_ms: seq * 1000,
          t_end_ms: seq * 1000 + 900,
        },
      ],
    });

  test("a reader who comes back gets what was said late, and translated late", async () => {
    const { call } = await open(live);
    await say(1000, "一");
    await say(1005, "五");
    const read = async (cursor: string) => {
      const { body } = await call("GET", `transcript?limit=500${cursor && `&cursor=${cursor}`}`);
      return [body.segments.map(({ seq }: { seq: number }) => seq), body.next_cursor, body.snapshot_complete];
    };
    const [all, cursor, isComplete] = await read("");
    expect([all.slice(-2), isComplete]).toEqual([[1000, 1005], true]);
    await say(1003, "三");
    await say(1000, "一", "One");
    const [late, next] = await read(cursor);
    expect(new Set(late)).toEqual(new Set([1000, 1003]));
    expect((await read(next))[0]).toEqual([]);
    expect((await call("GET", "transcript?cursor=7")).body.error.code).toBe("share.cursor_invalid");
  });
});

test("only who had the link of a running meeting learns that it has ended", async () => {
  const live = `sessions/${running}/shares/live`;
  const kenta = await service.signIn("kenta.suzuki");
  await share(kenta, live, { audience: "guest" }, { mode: "start", passcode: PASSCODE });
  const { call, headers } = await open(live);
  await service.control("meeting", { id: running, session_status: "stopped" });
  const told = async (what: string) => (await call("GET", what)).body.error.code;
  expect([await told("gate"), await told("content"), await told("live-stream")]).toEqual(
    Array(3).fill("share.ended"),
  );
  const token = headers["x-meeting-share"];
  headers["x-meeting-share"] = "guessed";
  expect(await told("gate")).toBe("not_found");
  headers["x-meeting-share"] = token ?? "";
  await service.control("share", { id: running, kind: "live", do: "expire" });
  expect(await told("gate")).toBe("not_found");
});

test("a sentence that is cut makes readers begin anew, without it", async () => {
  const notes = exampleId("meeting", 6);
  const path = `sessions/${notes}/shares/meeting`;
  await share(misaki, path, { audience: "public", transcript: true }, { mode: "start" });
  const { call } = await open(path);
  const before = (await call("GET", "transcript")).body;
  const [first] = before.segments;
  await misaki("POST", `sessions/${notes}/transcript-edits`, { kind: "cut", segment_ids: [first.id] });
  expect((await call("GET", "gate")).body.grant_version).not.toBe(before.grant_version);
  const after = (await call("GET", "transcript")).body;
  expect(after.segments.map((segment: { id: string }) => segment.id)).not.toContain(first.id);
});

describe("a listener", () => {
  const listen = async (manager: Call, session: string) => {
    const live = `sessions/${session}/shares/live`;
    await share(manager, live, { audience: "public" }, { mode: "start" });
    const { url, headers } = await open(live);
    const stream = (await fetch(`${url}/live-stream`, { headers })).body?.pipeThrough(
      new TextDecoderStream(),
    );
    const reader = stream?.getReader();
    expect((await reader?.read())?.value).toBe("event: ready\ndata: {}\n\n");
    return { live, next: async () => (await reader?.read())?.value, leave: () => reader?.cancel() };
  };

  const draft = { tail: [], interim: [{ text: "次は", speaker: "1" }], translation: [] };
  const say = async (kenta: Call) => {
    const { ticket } = (await kenta("POST", `sessions/${running}/live-draft/ticket`, {})).body;
    return kenta("PUT", `sessions/${running}/live-draft`, { ticket, ...draft });
  };

  test("hears a running meeting as it is written", async () => {
    const kenta = await service.signIn("kenta.suzuki");
    const { next, leave } = await listen(kenta, running);
    expect((await say(kenta)).body).toEqual({ listeners: 1 });
    expect(await next()).toBe(`event: draft\ndata: ${JSON.stringify(draft)}\n\n`);
    await leave();
  });

  test.each(["named", "guest"] as const)("hears no more word once only %s people may", async (audience) => {
    const kenta = await service.signIn("kenta.suzuki");
    const { live, next } = await listen(kenta, running);
    const [lan] = (await kenta("GET", `sessions/${running}/share-recipient-options?q=lan`)).body.users;
    await share(kenta, live, { audience, recipient_user_ids: [lan.id] }, { passcode: "135790" });
    await say(kenta);
    expect([await next(), await next()]).toEqual(["event: end\ndata: {}\n\n", undefined]);
  });

  test("has read aloud what he is shown, and nothing else", async () => {
    const kenta = await service.signIn("kenta.suzuki");
    const { live, leave } = await listen(kenta, running);
    await say(kenta);
    const { call } = await open(live);
    const speech = async (text: string) => (await call("POST", "speech", { text })).status;
    expect([await speech(" 次 は"), await speech("次の方"), await speech(" ")]).toEqual([200, 403, 403]);
    await leave();
    await share(misaki, base, { audience: "public" });
    expect((await (await open()).call("POST", "speech", { seq: 0 })).status).toBe(403);
  });

  test("hears what a bot hears", async () => {
    const meeting = exampleId("meeting", 11);
    const { next, leave } = await listen(misaki, meeting);
    await service.control("bot", { id: meeting, do: "say", text: "見本はあちらです。" });
    let heard = "";
    while (!heard.includes("event: segments")) heard += await next();
    expect(heard).toContain("見本はあちらです。");
    await leave();
  });
});
