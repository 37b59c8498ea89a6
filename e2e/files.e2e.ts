import { readdir, readFile } from "node:fs/promises";
import { join } from "node:path";
import type { Page } from "playwright-core";
import { afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { exampleId } from "../apps/local-service/src/store/ids";
import { MAIN_ACCOUNT } from "../workbench/application/sign-in";
import { installPageCalls, nextSettled, press, readService } from "./page-calls";
import { createSaveDialog } from "./save-dialog";
import { useApplication } from "./use-application";

const MEETING = exampleId("meeting", 1);
const LONG_RECORDING = exampleId("recording", 1);
/** Ten minutes are written as a file much sooner than an hour. */
const RECORDING = exampleId("recording", 2);
const BOT = exampleId("meeting", 11);

const desk = useApplication();
let page: Page;
let dialog: Awaited<ReturnType<typeof createSaveDialog>>;
let minutes: { version: number; items: { id: string }[] };
let documentFile: (format: string) => string;

beforeAll(async () => {
  ({ page } = desk);
  dialog = await createSaveDialog(desk.folder);
  await installPageCalls(page);
  ({ minutes } = await readService(page, "GET", `minutes/${MEETING}/review`));
  const documents = `minutes/${MEETING}/versions/${minutes.version}/document`;
  const { id } = await readService(page, "POST", documents, {});
  documentFile = (format) => `${documents}/${id}/file?fmt=${format}`;
  await vi.waitFor(async () => {
    expect((await readService(page, "GET", `${documents}/${id}`)).status).toBe("ready");
  });
});
beforeEach(() => dialog.choose(dialog.saved));
/** As long as something foreign stands in the page, it is trusted with nothing. */
afterEach(() =>
  page.evaluate(() => {
    for (const frame of document.querySelectorAll("iframe")) frame.remove();
  }),
);

/** As a screen saves a file of the service; `pressed` is false for a page that acts by itself. */
const save = async (name: string, path: string, json?: object, pressed = true) => {
  if (pressed) await press(page);
  await page.evaluate(
    async ([name, path, json]) =>
      window.saveAs(name, await window.callService(json ? "POST" : "GET", path, json)),
    [name, path, json] as const,
  );
};
const saveText = (name: string) =>
  page.evaluate(
    (name) => window.saveAs(name, { type: "text/plain", bytes: new TextEncoder().encode("こんにちは") }),
    name,
  );
const downloadRecording = async () => {
  await press(page);
  return readService(page, "POST", `audio-recordings/${RECORDING}/download-grant`);
};

test("every kind of file reaches the disk under its name", async () => {
  const rows = [{ item_id: minutes.items[0]?.id, fields: {} }];
  const csv = { version: minutes.version, provider: "backlog", rows };
  const files: [name: string, save: (name: string) => Promise<unknown>, content: RegExp][] = [
    ["第8回 定例会 議事録.docx", (name) => save(name, documentFile("docx")), /^PK/],
    ["議事録.md", (name) => save(name, documentFile("md")), /決定事項/],
    ["課題.csv", (name) => save(name, `minutes/${MEETING}/external-actions/csv`, csv), /Subject/],
    ["文字起こし.txt", (name) => press(page).then(() => saveText(name)), /^こんにちは$/],
  ];
  for (const [name, saveFile, content] of files) {
    await saveFile(name);
    expect(await nextSettled(page)).toMatchObject({ kind: "saved", name });
    expect(await readFile(join(dialog.saved, name), "utf8")).toMatch(content);
  }

  const grant = await downloadRecording();
  expect(grant.url).toBe("");
  expect(await nextSettled(page)).toMatchObject({ kind: "saved", name: grant.filename });
  await page.getByRole("status").getByText(grant.filename.slice(0, -4)).waitFor();
  expect(await readFile(join(dialog.saved, grant.filename), "latin1")).toMatch(/^OggS/);
});

const refused = { kind: "failed", reason: "refused", name: null };

test("what no press of the user's has earned is refused", async () => {
  await press(page);
  await saveText("one.txt");
  expect(await nextSettled(page)).toMatchObject({ kind: "saved" });
  await saveText("two.txt");
  expect(await nextSettled(page)).toEqual(refused);
  await save("three.docx", documentFile("docx"), undefined, false);
  expect(await nextSettled(page)).toEqual(refused);
  await expect(readService(page, "POST", `audio-recordings/${RECORDING}/download-grant`)).rejects.toThrow(
    "unsafe_target",
  );
  const saved = await readdir(dialog.saved);
  expect(saved).toContain("one.txt");
  expect(saved).not.toContain("two.txt");
});

test("a file that cannot be saved is told and leaves nothing behind", async () => {
  const before = await readdir(dialog.saved);
  await dialog.choose(join(desk.folder, "gone"));
  const { filename: name } = await downloadRecording();
  expect(await nextSettled(page)).toEqual({ kind: "failed", reason: "interrupted", name });

  await dialog.hesitate();
  await downloadRecording();
  await dialog.asked();
  await desk.lever("session", { email: MAIN_ACCOUNT, do: "rotate" });
  await readService(page, "GET", "projects");
  expect(await nextSettled(page)).toEqual({ kind: "failed", reason: "refused", name });

  await dialog.cancel();
  await downloadRecording();
  await dialog.asked();
  await expect.poll(() => readdir(join(desk.folder, "profile/downloads"))).toEqual([]);
  expect(await readdir(dialog.saved)).toEqual(before);
  // Who cancels knows it.
  expect(await page.evaluate(() => window.settled)).toEqual([]);
});

test("recorded audio plays from any place, and the page never learns where it is stored", async () => {
  const { url } = await readService(page, "POST", `audio-recordings/${LONG_RECORDING}/playback-grant`);
  expect(url).toMatch(/^rurove-media:\/\/[0-9a-f]{64}$/);
  const played = await page.evaluate(async (url) => {
    const audio = new Audio(url);
    audio.muted = true;
    await audio.play();
    audio.currentTime = audio.duration - 10;
    await new Promise((resolve) => audio.addEventListener("playing", resolve, { once: true }));
    return { minutes: audio.duration / 60, address: audio.currentSrc };
  }, url);
  expect(played).toEqual({ minutes: 42, address: url });
});

test("a PDF of the service is shown, and nothing else stands inside the page", async () => {
  const show = (type: string, format = "preview") =>
    page.evaluate(
      async ([type, path]) => {
        const { bytes } = await window.callService("GET", path);
        const frame = document.createElement("iframe");
        frame.src = `${URL.createObjectURL(new Blob([bytes], { type }))}#toolbar=0`;
        document.body.append(frame);
      },
      [type, documentFile(format)] as const,
    );
  const frameType = async () => {
    const devtools = await page.context().newCDPSession(page);
    const { frameTree } = await devtools.send("Page.getFrameTree");
    await devtools.detach();
    return frameTree.childFrames?.at(-1)?.frame.mimeType;
  };
  const isBridgeOpen = () => page.evaluate(async () => (await window.ruroveLocalApi.getSession()).ok);

  await press(page);
  await show("application/pdf");
  await expect.poll(frameType).toBe("application/pdf");
  await expect.poll(isBridgeOpen).toBe(true);

  // Without a press, and with something else than the PDF.
  for (const type of ["application/pdf", "text/html"]) {
    if (type === "text/html") await press(page);
    await show(type);
    await expect.poll(frameType).toBe("text/html");
    // What is left of it belongs to the page itself, whose bridge stays shut meanwhile.
    await expect.poll(isBridgeOpen).toBe(false);
    await page.evaluate(() => {
      for (const frame of document.querySelectorAll("iframe")) frame.remove();
    });
    await expect.poll(isBridgeOpen).toBe(true);
  }
});

test("a bot's meeting streams in live and goes on after the last event", async () => {
  const follow = (after: number) =>
    page.evaluate(
      async ([bot, after]) => {
        const source = new window.__ruroveEventSource(
          `/api/v1/sessions/bots/${bot}/live${after < 0 ? "" : `?last_event_id=${after}`}`,
        );
        const heard: number[] = [];
        source.addEventListener("final", (event) =>
          heard.push(Number((event as MessageEvent<string>).lastEventId)),
        );
        // The service tells the state before and the draft after what was said.
        await new Promise((resolve) => source.addEventListener("draft", resolve));
        source.close();
        return heard;
      },
      [BOT, after] as const,
    );
  const all = await follow(-1);
  expect(all.length).toBeGreaterThan(3);
  expect(all).toEqual(all.map((_, index) => index + 1));
  // Meanwhile somebody may have said more.
  expect((await follow(3)).slice(0, all.length - 3)).toEqual(all.slice(3));
});
