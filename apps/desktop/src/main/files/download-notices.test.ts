import { mkdtemp, rm, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import type { SettledDownload } from "@rurove/desktop-contract/downloads";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { type FakeFrame, type FakePage, fakeFrame, fakePage } from "../../testing/fake-page";
import { localEntryUrl } from "../../wire/local-documents";
import { TrustedWindowRegistry } from "../bridge/trusted-window-registry";
import { createDownloadNotices } from "./download-notices";

let folder: string;
let page: FakePage;
let frame: FakeFrame;
let registry: TrustedWindowRegistry;
let epoch: string;
const open = vi.fn(async (_path: string) => "");
const reveal = vi.fn();
let notices: ReturnType<typeof createDownloadNotices>;

beforeEach(async () => {
  vi.clearAllMocks();
  folder = await mkdtemp(join(tmpdir(), "notices-"));
  page = fakePage();
  frame = page.show(localEntryUrl());
  registry = new TrustedWindowRegistry({ trustedPreviewChild: () => false });
  registry.register(page.contents, "main");
  epoch = "boot.1";
  notices = createDownloadNotices({
    contents: page.contents,
    registry,
    member: { epoch: () => epoch },
    open,
    reveal,
  });
});
afterEach(() => rm(folder, { recursive: true }));

/** Puts a file on the disk and answers the id that the page is told. */
const save = async (name: string, extension = "txt"): Promise<string> => {
  await writeFile(join(folder, name), "");
  notices.settled({ state: "saved", path: join(folder, name), extension });
  const [, notice] = frame.sent.at(-1) as [string, SettledDownload];
  if (notice.kind !== "saved") throw new Error(notice.kind);
  expect(notice.name).toBe(name);
  return notice.id;
};
const act = (id: string, action: "open" | "reveal" = "open") => notices.act({ id, action }, page.sender());

test("a saved file opens, or is shown where opening it would be something else", async () => {
  const id = await save("a.txt");
  expect(await act(id)).toBe("done");
  expect(open).toHaveBeenCalledExactlyOnceWith(join(folder, "a.txt"));
  expect(reveal).not.toHaveBeenCalled();

  open.mockResolvedValueOnce("no program");
  expect(await act(id)).toBe("done");
  expect(await act(await save("a.sh"))).toBe("done");
  expect(open).toHaveBeenCalledTimes(2);
  expect(reveal.mock.calls).toEqual([[join(folder, "a.txt")], [join(folder, "a.sh")]]);
});

test("a file that has gone is missing once, then forgotten", async () => {
  const id = await save("a.txt");
  await rm(join(folder, "a.txt"));
  expect(await act(id)).toBe("missing");
  expect(await act(id)).toBe("expired");
});

test.each([
  ["the next member", () => (epoch = "boot.2")],
  ["the next document", () => registry.register(page.contents, "main")],
])("%s gets nothing of it", async (_, change) => {
  const id = await save("a.txt");
  change();
  expect(await act(id)).toBe("expired");
  expect(open).not.toHaveBeenCalled();
});

test("only the latest four are kept", async () => {
  const first = await save("a.txt");
  const others = [];
  for (const name of ["b.txt", "c.txt", "d.txt", "e.txt"]) others.push(await save(name));
  expect(await act(first)).toBe("expired");
  expect(await Promise.all(others.map((id) => act(id, "reveal")))).toEqual(Array(4).fill("done"));
});

test("a page that a preview silences for a while still hears what became of its files", async () => {
  frame = page.show(localEntryUrl(), { children: [fakeFrame({ url: "about:blank" })] });
  registry.register(page.contents, "main");
  expect(registry.trusts(page.sender(), "downloadNotice")).toBe(false);
  await save("a.txt");
  notices.settled({ state: "failed", reason: "refused", name: null });
  expect(frame.sent.at(-1)?.[1]).toEqual({ kind: "failed", reason: "refused", name: null });
});
