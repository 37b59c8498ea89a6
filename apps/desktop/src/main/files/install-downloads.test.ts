import { EventEmitter } from "node:events";
import type { DownloadItem, Session, WebFrameMain } from "electron";
import { beforeEach, expect, test, vi } from "vitest";
import { type FakePage, fakeFrame, fakePage } from "../../testing/fake-page";
import { localEntryUrl } from "../../wire/local-documents";
import { TrustedWindowRegistry } from "../bridge/trusted-window-registry";
import { ARTIFACT_FORMATS } from "./artifact-formats";
import { createArtifactProducer } from "./artifact-producer";
import { type DownloadOutcome, installDownloads } from "./install-downloads";

const BLOB = "blob:rurove://app/0d000000-0000-4000-8000-000000000001";
const STORED = "https://recordings.s3.ap-northeast-1.amazonaws.com/key";
const WORD = ARTIFACT_FORMATS.docx.mime;

interface File {
  readonly url: string;
  readonly mime: string;
  readonly name: string;
  readonly bytes: number;
  readonly origin: string;
}
const wordFile: File = { url: BLOB, mime: WORD, name: "議事録.docx", bytes: 100, origin: "rurove://app" };
const textFile: File = { ...wordFile, mime: "text/plain", name: "a.txt" };
const recording: File = { url: STORED, mime: "audio/ogg", name: "a.ogg", bytes: 100, origin: "" };

let page: FakePage;
let producer: ReturnType<typeof createArtifactProducer>;
let outcomes: DownloadOutcome[];
let session: Session;
let dispose: () => void;

beforeEach(() => {
  vi.useFakeTimers({ toFake: ["performance"] });
  page = fakePage();
  Object.assign(page.contents, { downloadURL: () => {} });
  page.show(localEntryUrl());
  const registry = new TrustedWindowRegistry({ trustedPreviewChild: () => false });
  registry.register(page.contents, "main");
  producer = createArtifactProducer(page.contents);
  outcomes = [];
  session = new EventEmitter() as unknown as Session;
  dispose = installDownloads(session, {
    contents: page.contents,
    locale: () => "ja",
    registry,
    authorize: producer.authorize,
    settled: (outcome) => outcomes.push(outcome),
  });
});

/** As the platform tells it: what a key was, it says only before the page hears of it. */
const press = (input: object = { type: "mouseDown" }) =>
  page.contents.emit("key" in input ? "before-input-event" : "input-event", {}, input);

/** A download as the platform begins it; `facts` can be changed while it runs. */
const start = (file: File, frame: WebFrameMain | null = file.origin ? page.contents.mainFrame : null) => {
  const facts = { ...file, received: 0, savePath: `/home/misaki/${file.name}` };
  let over = false;
  const end = (state: string) => {
    if (over) return;
    over = true;
    item.emit("done", {}, state);
  };
  const item = Object.assign(new EventEmitter(), {
    getURL: () => facts.url,
    getURLChain: () => [facts.url],
    getMimeType: () => facts.mime,
    getFilename: () => facts.name,
    getTotalBytes: () => facts.bytes,
    getReceivedBytes: () => facts.received,
    getInitiatorOrigin: () => facts.origin,
    getSavePath: () => facts.savePath,
    hasUserGesture: () => true,
    setSaveDialogOptions: vi.fn(),
    cancel: () => end("cancelled"),
  });
  const event = { preventDefault: vi.fn(() => end("cancelled")) };
  session.emit("will-download", event, item as unknown as DownloadItem, page.contents, frame);
  return {
    item,
    facts,
    end,
    isOver: () => over,
    isRefused: () => event.preventDefault.mock.calls.length > 0,
  };
};

const refused = (name: string | null) => ({ state: "failed", reason: "refused", name });

test("a file of the service is saved once, within a minute, and only as it was sent", () => {
  const arrive = () => {
    press();
    producer.beginArtifact("docx")?.(100);
  };
  arrive();
  expect(start({ ...wordFile, bytes: 101 }).isRefused()).toBe(true);
  expect(start({ ...wordFile, mime: "text/markdown", name: "a.md" }).isRefused()).toBe(true);
  const saved = start(wordFile);
  expect(saved.item.setSaveDialogOptions).toHaveBeenCalledWith(
    expect.objectContaining({
      title: "名前を付けて保存",
      defaultPath: "議事録.docx",
      filters: [{ name: "DOCX", extensions: ["docx"] }],
    }),
  );
  saved.end("completed");
  expect(outcomes.at(-1)).toEqual({
    state: "saved",
    path: "/home/misaki/議事録.docx",
    extension: "docx",
  });
  expect(start(wordFile).isRefused()).toBe(true);

  arrive();
  vi.advanceTimersByTime(61_000);
  expect(start(wordFile).isRefused()).toBe(true);
  expect(outcomes.at(-1)).toEqual(refused(null));
});

test.each([
  ["a click", { type: "mouseDown" }, true],
  ["a tap", { type: "gestureTap" }, true],
  ["Enter", { type: "keyDown", key: "Enter" }, true],
  ["Enter that ends a Japanese word", { type: "keyDown", key: "Enter", isComposing: true }, false],
  ["a letter", { type: "keyDown", key: "a" }, false],
  ["the mouse moving", { type: "mouseMove" }, false],
])("%s earns a file: %s", (_, input, earns) => {
  press(input);
  expect(start(textFile).isRefused()).toBe(!earns);
});

test("a press is worth one file, for five seconds", () => {
  press();
  expect(producer.beginArtifact("docx")).not.toBeNull();
  expect(producer.beginArtifact("docx")).toBeNull();
  expect(start(textFile).isRefused()).toBe(true);
  press();
  vi.advanceTimersByTime(5001);
  expect(start(textFile).isRefused()).toBe(true);
});

test("a recording comes from the storage to whom the shell itself has sent for it", () => {
  expect(start(recording).isRefused()).toBe(true);
  press();
  expect(producer.beginRecording()?.(STORED)).toBe(true);
  const download = start(recording);
  expect(download.isRefused()).toBe(false);
  download.end("interrupted");
  expect(outcomes.at(-1)).toEqual({ state: "failed", reason: "interrupted", name: "a.ogg" });
  expect(start(recording).isRefused()).toBe(true);
});

test("another document or member ends what was granted and what is under way", () => {
  press();
  const arrived = producer.beginArtifact("docx");
  producer.invalidate();
  arrived?.(100);
  expect(start(wordFile).isRefused()).toBe(true);

  press();
  start(textFile);
  producer.invalidate();
  expect(outcomes.at(-1)).toEqual(refused("a.txt"));
});

test("a file that turns out to be another one is stopped", () => {
  press();
  const { item, facts } = start(textFile);
  item.emit("updated");
  expect(outcomes).toEqual([]);
  facts.bytes = 200;
  item.emit("updated");
  expect(outcomes).toEqual([refused("a.txt")]);
});

test("one file at a time; the user's own cancelling needs no word", () => {
  press();
  const first = start(textFile);
  press();
  expect(start(textFile).isRefused()).toBe(true);
  first.end("cancelled");
  expect(outcomes).toEqual([]);
  press();
  expect(start(textFile).isRefused()).toBe(false);
});

test("a dialog that nobody answers gives way to the next file", () => {
  press();
  const lost = start(textFile);
  lost.facts.savePath = "";
  press();
  const next = start(wordFile);
  expect(next.isRefused()).toBe(true);
  expect(lost.isOver()).toBe(false);
  press();
  const wanted = start({ ...textFile, name: "b.txt" });
  expect([wanted.isRefused(), lost.isOver()]).toEqual([false, true]);
  wanted.end("completed");
  expect(outcomes.at(-1)).toMatchObject({ state: "saved" });
});

test("frames inside the page save nothing, and after the window nobody does", () => {
  press();
  expect(start(textFile, fakeFrame({ url: "about:blank" })).isRefused()).toBe(true);
  expect(outcomes).toEqual([]);
  dispose();
  expect(start(textFile).isRefused()).toBe(true);
});
