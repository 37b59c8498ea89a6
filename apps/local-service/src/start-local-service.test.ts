import { spawn } from "node:child_process";
import { createHash } from "node:crypto";
import { once } from "node:events";
import { mkdtemp, readFile, rm, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { fileURLToPath } from "node:url";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { exampleBindingId } from "./example/connectors";
import { FOLDERS } from "./example/folders";
import { startLocalService } from "./start-local-service";
import { exampleId } from "./store/ids";
import { signInTo } from "./testing";

let dataFolder: string;
beforeEach(async () => {
  dataFolder = await mkdtemp(join(tmpdir(), "local-service-"));
});
afterEach(() => rm(dataFolder, { recursive: true }));

/** A process of its own, which can be killed. */
async function startProcess() {
  const main = fileURLToPath(new URL("main.ts", import.meta.url));
  const child = spawn(process.execPath, ["--import", "tsx", main, "--port", "0", "--data", dataFolder]);
  let said = "";
  while (!said.includes("\n")) said += (await once(child.stdout, "data"))[0];
  return { child, origin: /http:\S+/.exec(said)?.[0] ?? "" };
}

test("whatever was answered is there after a hard end in the middle of many changes", async () => {
  const { child, origin } = await startProcess();
  const misaki = await signInTo(origin, "misaki.sato");
  const wish = { recorder_id: "page-1", project_id: FOLDERS.private, title: "朝会" };
  const session_id = (await misaki("POST", "sessions", wish)).body.id;
  await misaki("POST", `sessions/${session_id}/recording`, { recorder_id: "page-1", action: "claim" });
  const recording = await misaki("POST", `sessions/${session_id}/audio-recordings`, { idempotency_key: "a" });

  const sentences: number[] = [];
  const parts: number[] = [];
  const post = async (answered: number[], send: (n: number) => ReturnType<typeof misaki>, first: number) => {
    for (let n = first; ; n += 4) {
      if ((await send(n)).status !== 200) throw new Error("Refused");
      answered.push(n);
    }
  };
  const say = (seq: number) =>
    misaki("POST", "transcript/segments", {
      session_id,
      recorder_id: "page-1",
      segments: [{ seq, speaker_key: "1", text_ja: `文${seq}`, t_start_ms: seq, t_end_ms: seq + 1 }],
    });
  const upload = (n: number) =>
    misaki("PUT", `audio-recordings/${recording.body.id}/parts/${n}`, new Uint8Array(3200).fill(n), {
      "x-audio-start-ms": String(n * 100),
      "x-audio-epoch": "1",
    });
  const posting = Promise.allSettled(
    [0, 1, 2, 3].flatMap((first) => [post(sentences, say, first), post(parts, upload, first)]),
  );
  await vi.waitUntil(() => sentences.length > 150 && parts.length > 50);
  child.kill("SIGKILL");
  await posting;

  const again = await startLocalService({ port: 0, dataFolder });
  const after = await signInTo(again.origin, "misaki.sato");
  const { transcript } = (await after("GET", `minutes/${session_id}/review`)).body;
  const stored = transcript.map(({ text_ja }: { text_ja: string }) => text_ja);
  expect(stored).toEqual(expect.arrayContaining(sentences.map((seq) => `文${seq}`)));
  const receipts = await Promise.all(
    parts.map(async (n) => {
      const file = await readFile(join(dataFolder, "audio", recording.body.id, `${n}.pcm`));
      return createHash("sha256").update(file).digest("hex");
    }),
  );
  expect(receipts).toEqual(
    parts.map((n) => createHash("sha256").update(new Uint8Array(3200).fill(n)).digest("hex")),
  );
  const [known] = (await after("GET", `sessions/${session_id}/audio-recordings`)).body;
  expect(known.stored_bytes).toBeGreaterThanOrEqual(parts.length * 3200);
  await again.close();
});

test("what was sent out before a hard end isn't sent again when the caller repeats the request", async () => {
  const first = await startLocalService({ port: 0, dataFolder });
  const kenta = await signInTo(first.origin, "kenta.suzuki");
  const meeting = exampleId("meeting", 1);
  const binding_id = exampleBindingId("kenta.suzuki", "notion");
  const send = { version: 2, binding_id, target_id: "page:1", target_label: "議事録", request_key: "once" };
  const path = `minutes/${meeting}/minutes-destinations/execute`;
  const answer = await kenta("POST", path, send);
  // What a killed process leaves behind.
  const left = await readFile(join(dataFolder, "service.jsonl"));
  await first.close();
  await writeFile(join(dataFolder, "service.jsonl"), left);

  const again = await startLocalService({ port: 0, dataFolder });
  const after = await signInTo(again.origin, "kenta.suzuki");
  const repeated = await after("POST", path, send);
  await again.close();
  expect([repeated.status, repeated.body]).toEqual([200, answer.body]);
});

test("data of another version makes way for new example data, and an unfinished last line is no harm", async () => {
  const file = join(dataFolder, "service.jsonl");
  const warn = vi.spyOn(console, "warn").mockImplementation(() => {});
  const titlesAfter = async (change: (text: string) => string) => {
    await writeFile(file, change(await readFile(file, "utf8").catch(() => "")));
    const { origin, close } = await startLocalService({ port: 0, dataFolder });
    const yumi = await signInTo(origin, "yumi.tanaka");
    const { projects } = (await yumi("GET", "projects")).body;
    await yumi("POST", "projects", { name: `部署 ${projects.length}` });
    await close();
    return projects.length as number;
  };
  const first = await titlesAfter(() => '{"version":"of yesterday"}\n{"table":"nothing"}\n');
  expect(warn).toHaveBeenCalledWith(expect.stringContaining("another version"));
  expect(await titlesAfter((text) => `${text}[{"table":"folders","ro`)).toBe(first + 1);
  expect(warn).toHaveBeenCalledOnce();
});
