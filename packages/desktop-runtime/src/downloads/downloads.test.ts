import { once } from "node:events";
import { chmodSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from "node:fs";
import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { delimiter, join } from "node:path";
import type { DownloadItem } from "electron";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { startElectron, type TestPage } from "../testing/start-electron";

let runtime: Awaited<ReturnType<typeof startElectron>>;
let page: TestPage;
let saved: string;

/** Stands in for the desktop's dialog: the user takes the name that is offered, or closes the dialog. */
const answerDialog = (choice: "save" | "close") => {
  const folder = join(runtime.folder, "bin");
  mkdirSync(folder, { recursive: true });
  const choose = `for argument; do case $argument in --filename=*) echo "${saved}/\${argument##*/}" ;; esac; done`;
  writeFileSync(join(folder, "zenity"), `#!/bin/sh\n${choice === "save" ? choose : "exit 1"}\n`);
  chmodSync(join(folder, "zenity"), 0o755);
  if (!process.env.PATH?.startsWith(folder)) process.env.PATH = folder + delimiter + process.env.PATH;
};

const nextDownload = (): Promise<DownloadItem> =>
  once(runtime.session, "will-download").then(([, item]) => item as DownloadItem);

const save = (name: string, text: string) =>
  page.run(`{
    const link = document.createElement("a");
    link.href = URL.createObjectURL(new Blob([${JSON.stringify(text)}], { type: "text/plain" }));
    link.download = ${JSON.stringify(name)};
    link.click();
    URL.revokeObjectURL(link.href);
  }`);

beforeAll(async () => {
  runtime = await startElectron("--headless");
  saved = join(runtime.folder, "saved");
  mkdirSync(saved);
  page = await runtime.open();
});
afterAll(() => runtime.end());

test("a file that the page has made goes where the user wants it", async () => {
  answerDialog("save");
  const download = nextDownload();
  await save("議事録.txt", "決定事項");
  const item = await download;
  expect([item.getFilename(), item.getMimeType(), item.getTotalBytes(), item.getInitiatorOrigin()]).toEqual([
    "議事録.txt",
    "text/plain",
    12,
    "rurove://app",
  ]);
  expect(item.getURL()).toMatch(/^blob:rurove:\/\/app\//);
  const [, state] = await once(item, "done");
  expect(state).toBe("completed");
  expect(readFileSync(item.getSavePath(), "utf8")).toBe("決定事項");
});

test.each([
  ["the user closes the dialog", "close", () => {}],
  ["the application cancels", "save", (item: DownloadItem) => item.cancel()],
] as const)("nothing is left when %s", async (_, choice, decide) => {
  answerDialog(choice);
  const ended = new Promise((resolve) =>
    runtime.session.once("will-download", (_event, item) => {
      item.once("done", (_done, state) => resolve(state));
      decide(item);
    }),
  );
  await save("unwanted.txt", "x");
  expect(await ended).toBe("cancelled");
  expect(readdirSync(saved)).not.toContain("unwanted.txt");
  await expect.poll(() => readdirSync(join(runtime.folder, "user/downloads"))).toEqual([]);
});

test("the shell downloads a recording itself; one that breaks off is no file", async () => {
  answerDialog("save");
  const server = createServer((request, response) => {
    const headers = { "content-type": "audio/ogg", "content-length": 6 };
    response.writeHead(200, {
      ...headers,
      "content-disposition": `attachment; filename="${request.url?.slice(1)}"`,
    });
    if (request.url === "/whole.ogg") response.end("sounds");
    else response.write("so", () => request.url === "/broken.ogg" && response.destroy());
  }).listen(0, "127.0.0.1");
  await once(server, "listening");
  const { port } = server.address() as AddressInfo;
  for (const [name, outcome] of [
    ["whole.ogg", "completed"],
    ["broken.ogg", "interrupted"],
    ["stalled.ogg", "interrupted"],
  ]) {
    vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
    const download = nextDownload();
    page.window.webContents.downloadURL(`http://127.0.0.1:${port}/${name}`);
    const item = await download;
    if (name === "stalled.ogg") item.once("updated", () => vi.advanceTimersByTime(60_000));
    expect([item.getFilename(), item.getTotalBytes(), item.getInitiatorOrigin()]).toEqual([name, 6, ""]);
    const [, state] = await once(item, "done");
    expect(state).toBe(outcome);
  }
  expect(readdirSync(saved)).toContain("whole.ogg");
  expect(readdirSync(saved)).not.toContain("broken.ogg");
  vi.useRealTimers();
  await expect.poll(() => readdirSync(join(runtime.folder, "user/downloads"))).toEqual([]);
  server.close();
});
