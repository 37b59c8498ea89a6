import { beforeEach, expect, test, vi } from "vitest";
import { WebSocket } from "ws";
import type { RecognitionResult } from "../../speech/create-recognition";
import { type Call, useLocalService } from "../../testing";

const service = useLocalService();
const BYTES_PER_MS = 32;

let caller: Call;
let id: string;
const act = (action: string, more: object = {}) =>
  caller("POST", `sessions/${id}/recording`, { recorder_id: "page-1", action, ...more });
const getKey = async (expected_epoch: number) =>
  caller("POST", "stt/temp-key", { session_id: id, recorder_id: "page-1", expected_epoch });

const record = async (name: string) => {
  caller = await service.signIn(name);
  const project_id = (await caller("POST", "projects/personal", {})).body.id;
  id = (await caller("POST", "sessions", { recorder_id: "page-1", project_id, title: "x" })).body.id;
  await act("claim");
};
beforeEach(async () => {
  await service.control("reset");
  await record("misaki.sato");
});

const tone = (ms: number, hertz = 320) => {
  const samples = Buffer.alloc(ms * BYTES_PER_MS);
  for (let at = 0; at < samples.length / 2; at += 1)
    samples.writeInt16LE(Math.round(8000 * Math.sin((2 * Math.PI * hertz * at) / 16_000)), at * 2);
  return samples;
};
const silence = (ms: number) => Buffer.alloc(ms * BYTES_PER_MS);

type Message = Partial<RecognitionResult> & { finished?: true; error_code?: number };

const talk = async (expected_epoch: number, configuration: object = {}) => {
  const { api_key, websocket_url } = (await getKey(expected_epoch)).body;
  const socket = new WebSocket(websocket_url);
  const messages: Message[] = [];
  socket.on("message", (data) => messages.push(JSON.parse(data.toString())));
  const closed = new Promise<number>((resolve) => socket.once("close", resolve));
  await new Promise((resolve) => socket.once("open", resolve));
  socket.send(JSON.stringify({ api_key, ...configuration }));

  const finals = (status?: string) =>
    messages
      .flatMap(({ tokens = [] }) => tokens)
      .filter((token) => token.is_final && (!status || token.translation_status === status));
  return {
    api_key,
    socket,
    closed,
    messages,
    finals,
    text: () =>
      finals()
        .map(({ text }) => text)
        .join(""),
    finish: async () => {
      socket.send("");
      await vi.waitUntil(() => messages.some(({ finished }) => finished), { interval: 10 });
    },
  };
};

test("two sockets of one recording go on beside each other, each with a sentence of its own", async () => {
  const live = await talk(1);
  await act("claim");
  const renewed = await talk(2);
  live.socket.send(tone(12_000));
  await vi.waitUntil(() => live.finals().length > 0, { interval: 10 });
  renewed.socket.send(tone(12_000));
  await Promise.all([live.finish(), renewed.finish()]);
  expect(live.text()).toMatch(/^それでは、第8回の定例会を始めます。/);
  expect(renewed.text()).not.toContain("それでは");
});

const both = { type: "two_way", language_a: "ja", language_b: "en" };
test.each([
  ["without a hint, the organisation's language", "emma.clarke", {}, ["en"], /^ Good morning/],
  [
    "the language asked for",
    "emma.clarke",
    { language_hints: ["vi"] },
    ["vi"],
    /^ Chào buổi sáng|^ Chúng ta/,
  ],
  [
    "both of a translation both ways",
    "yumi.tanaka",
    { translation: both },
    ["en", "ja"],
    /^それでは、.*112 are done/,
  ],
])("people speak %s", async (_, name, configuration, languages, text) => {
  await record(name);
  const { socket, finish, finals } = await talk(1, configuration);
  socket.send(tone(30_000));
  await finish();
  const originals = finals().filter(({ translation_status }) => translation_status !== "translation");
  expect([...new Set(originals.map(({ language }) => language))].sort()).toEqual(languages);
  expect(originals.map((token) => token.text).join("")).toMatch(text);
  const targets = finals("translation").map(({ language }) => language);
  expect([...new Set(targets)].sort()).toEqual("translation" in configuration ? languages : []);
});

test("levers close the latest socket, or silence it while a new one speaks", async () => {
  const { closed } = await talk(1);
  await service.control("speech", { close: 4000 });
  expect(await closed).toBe(4000);
  await service.control("speech", { close: 1006 });
  expect(await (await talk(1)).closed).toBe(1006);

  const stalled = await talk(1);
  await service.control("speech", { stall: true });
  const renewed = await talk(1);
  for (const { socket } of [stalled, renewed]) socket.send(tone(6000));
  await renewed.finish();
  expect([stalled.messages, renewed.text()]).toEqual([[], expect.stringContaining("。")]);
});

test("an incident or a refusal keeps new recordings from being translated, not one that runs", async () => {
  const isAllowed = async (epoch: number) => (await getKey(epoch)).body.translation_allowed;
  expect(await isAllowed(1)).toBe(true);
  await act("claim");
  await service.control("incident", { features: ["translation"] });
  expect(await isAllowed(2)).toBe(true);
  await record("yumi.tanaka");
  expect(await isAllowed(1)).toBe(false);
  await service.control("incident", { features: [] });
  await act("claim");
  expect(await isAllowed(2)).toBe(false);
});

test("a key opens one socket, and only for the present epoch", async () => {
  const { api_key } = await talk(1);
  const again = new WebSocket(`${service.origin().replace("http", "ws")}/speech`);
  await new Promise((resolve) => again.once("open", resolve));
  again.send(JSON.stringify({ api_key }));
  const answer = await new Promise((resolve) =>
    again.once("message", (data) => resolve(JSON.parse(String(data)))),
  );
  expect(answer).toMatchObject({ error_code: 401 });
  expect((await getKey(0)).status).toBe(409);
});

test("the same tone says the same on every socket, and what arrived can be read back", async () => {
  const script = ["一。", "二。", "三。"].map((text) => ({ text }));
  await service.control("speech", { tones: true, script });
  const second = Buffer.concat([silence(1200), tone(1500, 450)]);
  const sound = Buffer.concat([silence(410), tone(1500, 400), second]);

  const broken = await talk(1);
  broken.socket.send(sound);
  await vi.waitUntil(() => broken.text() === "一。", { interval: 10 });
  await service.control("speech", { close: 1006 });
  await act("claim");
  const renewed = await talk(2);
  renewed.socket.send(Buffer.concat([second, silence(1200), tone(1000, 500)]));
  await renewed.finish();
  expect(renewed.text()).toBe("二。三。");

  const { speech } = (await service.anonymous("GET", `/_control/heard/${id}`)).body;
  expect(speech.map(({ epoch }: { epoch: number }) => epoch)).toEqual([1, 2]);
  const response = await fetch(`${service.origin()}/_control/heard/${id}/${speech[0].name}`);
  expect(Buffer.from(await response.arrayBuffer()).equals(sound)).toBe(true);
});
