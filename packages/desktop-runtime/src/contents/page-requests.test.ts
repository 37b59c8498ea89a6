import { once } from "node:events";
import { afterAll, beforeAll, expect, test } from "vitest";
import { startElectron, type TestPage } from "../testing/start-electron";

let runtime: Awaited<ReturnType<typeof startElectron>>;
let page: TestPage;

beforeAll(async () => {
  runtime = await startElectron("--headless");
  page = await runtime.open();
});
afterAll(() => runtime.end());

/** Silence, one byte for each of 8000 samples a second. */
const recording = (seconds: number): Buffer => {
  const length = seconds * 8000;
  const header = Buffer.from("RIFF....WAVEfmt ....................data....");
  const fields = [1 + (1 << 16), 8000, 8000, 1 + (8 << 16)];
  header.writeUInt32LE(36 + length, 4);
  header.writeUInt32LE(16, 16);
  for (const [index, field] of fields.entries()) header.writeUInt32LE(field, 20 + 4 * index);
  header.writeUInt32LE(length, 40);
  return Buffer.concat([header, Buffer.alloc(length, 128)]);
};

test("a recording plays from anywhere without being loaded whole", async () => {
  const sound = recording(3600);
  const asked: number[] = [];
  runtime.session.protocol.handle("rurove-media", ({ headers }) => {
    const [, from = "", to = ""] = /bytes=(\d+)-(\d+)/.exec(headers.get("range") ?? "") ?? [];
    const piece = sound.subarray(Number(from), Number(to) + 1);
    asked.push(piece.length);
    return new Response(new Uint8Array(piece), {
      status: 206,
      headers: {
        "content-type": "audio/wav",
        "content-range": `bytes ${from}-${Number(from) + piece.length - 1}/${sound.length}`,
      },
    });
  });
  const place = await page.run(`new Promise((resolve, reject) => {
    const audio = new Audio("rurove-media://recording");
    audio.onerror = () => reject(audio.error);
    audio.onloadedmetadata = () => { audio.currentTime = 3000; };
    audio.onseeked = () => resolve([Math.round(audio.duration), audio.currentTime]);
  })`);
  expect(place).toEqual([3600, 3000]);
  expect(Math.max(...asked)).toBeLessThanOrEqual(1 << 20);
  expect(asked.reduce((sum, bytes) => sum + bytes)).toBeLessThan(sound.length / 4);
});

test("the application sees which document wants to hear a recording, and can refuse it", async () => {
  const { mainFrame } = page.window.webContents;
  const seen = new Promise((resolve) =>
    runtime.session.webRequest.onBeforeRequest({ urls: ["rurove-media://*"] }, (details, answer) => {
      answer({ cancel: true });
      resolve([details.frame === mainFrame, details.resourceType]);
    }),
  );
  const refused = page.run(
    `new Promise((resolve) => { new Audio("rurove-media://x").onerror = () => resolve(true); })`,
  );
  expect(await seen).toEqual([true, "media"]);
  expect(await refused).toBe(true);
  runtime.session.webRequest.onBeforeRequest(null);
});

const PDF = `%PDF-1.4
1 0 obj<</Type/Catalog/Pages 2 0 R>>endobj
2 0 obj<</Type/Pages/Kids[3 0 R]/Count 1>>endobj
3 0 obj<</Type/Page/Parent 2 0 R/MediaBox[0 0 99 99]>>endobj
trailer<</Root 1 0 R>>`;

test("a document that the page has made shows in a frame, if the application admits it", async () => {
  const { webContents } = page.window;
  const show = () =>
    page.run(`{
      document.querySelector("iframe")?.remove();
      const frame = document.createElement("iframe");
      frame.src = URL.createObjectURL(new Blob([${JSON.stringify(PDF)}], { type: "application/pdf" })) + "#toolbar=0";
      document.documentElement.append(frame);
    }`);
  const addresses = () => webContents.mainFrame.framesInSubtree.slice(1).map(({ url }) => url);

  webContents.once("will-frame-navigate", (event) => event.preventDefault());
  await show();
  await expect.poll(addresses).toEqual(["about:blank"]);

  const wanted = once(webContents, "will-frame-navigate");
  await show();
  const [{ url, frame }] = await wanted;
  // The frame itself, the browser's viewer in it, and the document once more inside that.
  await expect.poll(addresses).toEqual([url, expect.stringMatching(/^chrome-extension:.*index\.html$/), url]);
  expect(frame).toBe(webContents.mainFrame.frames[0]);
  const { frameTree } = await webContents.debugger.sendCommand("Page.getFrameTree");
  const [child] = frameTree.childFrames;
  expect(child.frame.url + child.frame.urlFragment).toBe(url);
  expect(child.frame.mimeType).toBe("application/pdf");
  expect(await page.run(`getComputedStyle(document.querySelector("iframe")).opacity`)).toBe("1");
  // The viewer fills its frame only with the style sheet that it brings along.
  const margin = `getComputedStyle(document.querySelector("iframe").contentDocument.body).margin`;
  await expect.poll(() => page.run(margin)).toBe("0px");
});

test("what the application handles for its own requests is not answered to pages", async () => {
  const answered: string[] = [];
  runtime.session.protocol.handle("https", ({ url }) => {
    answered.push(url);
    return new Response("");
  });
  await page.run(`new Promise((resolve) => {
    const script = document.createElement("script");
    script.src = "/__stream/https/evil.example/script.js";
    script.onload = script.onerror = resolve;
    document.documentElement.append(script);
  }).then(() => {})`);
  const other = await runtime.open();
  await expect(other.window.loadURL("https://evil.example/")).rejects.toThrow();
  expect(answered).toEqual([]);
  runtime.session.protocol.unhandle("https");
});

test("a document is not seen before the application has admitted it, however long that takes", async () => {
  const { webContents } = page.window;
  const answerLate = (admitted: boolean) =>
    webContents.once("will-frame-navigate", (event) => {
      const end = performance.now() + 300;
      while (performance.now() < end);
      if (!admitted) event.preventDefault();
    });
  const show = () =>
    page.run(`new Promise((resolve) => {
      document.querySelector("iframe")?.remove();
      const frame = document.createElement("iframe");
      frame.src = URL.createObjectURL(new Blob(["<p>made"], { type: "text/html" }));
      document.documentElement.append(frame);
      const opacities = new Set();
      const watch = setInterval(() => {
        const isLoaded = frame.contentDocument?.location.protocol === "blob:";
        if (isLoaded) opacities.add(getComputedStyle(frame).opacity);
        if (opacities.size === 0 || (isLoaded && !opacities.has("1"))) return;
        clearInterval(watch);
        resolve([...opacities]);
      });
    })`);
  answerLate(false);
  expect(await show()).toEqual(["0"]);
  expect(webContents.mainFrame.frames.map(({ url }) => url)).toEqual(["about:blank"]);
  answerLate(true);
  expect(await show()).toEqual(["0", "1"]);
});
