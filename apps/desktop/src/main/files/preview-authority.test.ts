import { LOCAL_APP_ORIGIN } from "@rurove/desktop-contract/paths";
import { PDF_VIEWER_DOCUMENT, PDF_VIEWER_ORIGIN } from "@rurove/desktop-contract/settings";
import type { WebContents, WebFrameMain } from "electron";
import { beforeEach, expect, test, vi } from "vitest";
import { localEntryUrl } from "../../wire/local-documents";
import { createPreviewAuthority } from "./preview-authority";

const PDF = "blob:rurove://app/0d000000-0000-4000-8000-000000000001#toolbar=0";
const STREAM = `${PDF_VIEWER_ORIGIN}/0d000000-0000-4000-8000-000000000002`;

const frameWith = (url: string, origin: string, frames: WebFrameMain[] = []): WebFrameMain => {
  const frame = { url, origin, frames, parent: null } as unknown as WebFrameMain;
  for (const child of frames) Object.assign(child, { parent: frame });
  return frame;
};

let mediaType: string;
let signedIn: { epoch: string; ticket: number };
let verifyEpoch: () => Promise<string>;
let content: WebFrameMain;
let viewer: WebFrameMain;
let preview: WebFrameMain;
let authority: ReturnType<typeof createPreviewAuthority>;

beforeEach(() => {
  vi.useFakeTimers({ toFake: ["performance"] });
  mediaType = "application/pdf";
  signedIn = { epoch: "boot.1", ticket: 1 };
  verifyEpoch = async () => signedIn.epoch;
  content = frameWith(PDF, LOCAL_APP_ORIGIN);
  viewer = frameWith(PDF_VIEWER_DOCUMENT, PDF_VIEWER_ORIGIN, [content]);
  preview = frameWith(PDF, LOCAL_APP_ORIGIN, [viewer]);
  const [url = "", fragment] = PDF.split("#");
  const contents = {
    id: 1,
    mainFrame: frameWith(localEntryUrl(), LOCAL_APP_ORIGIN, [preview]),
    debugger: {
      isAttached: () => true,
      sendCommand: async () => ({
        frameTree: { childFrames: [{ frame: { url, urlFragment: `#${fragment}`, mimeType: mediaType } }] },
      }),
    },
  } as unknown as WebContents;
  authority = createPreviewAuthority(contents, {
    epoch: () => signedIn.epoch,
    verifyEpoch: () => verifyEpoch(),
    authLifetime: () => `${signedIn.ticket}:${signedIn.epoch}`,
  });
});

const isTrusted = () => authority.isTrustedChild(preview) && authority.isTrustedChild(content);

test("a frame is trusted once the browser says that it shows a PDF", async () => {
  const proof = authority.admit(PDF);
  expect(isTrusted()).toBe(false);
  await proof;
  expect(isTrusted()).toBe(true);
  expect(authority.isTrustedChild(frameWith(PDF, LOCAL_APP_ORIGIN))).toBe(false);
});

test("anything else never is", async () => {
  mediaType = "text/html";
  const proof = authority.admit(PDF);
  await new Promise((resolve) => setTimeout(resolve, 100));
  vi.advanceTimersByTime(10_001);
  await proof;
  mediaType = "application/pdf";
  expect(isTrusted()).toBe(false);
  expect(authority.allowsNavigation(PDF_VIEWER_DOCUMENT, viewer)).toBe(false);
});

test("only the viewer's own frames may load, each at its place", () => {
  void authority.admit(PDF);
  const allowed = (url: string, frame: WebFrameMain) => authority.allowsNavigation(url, frame);
  expect([allowed(PDF_VIEWER_DOCUMENT, viewer), allowed(STREAM, content), allowed(PDF, content)]).toEqual(
    Array(3).fill(true),
  );
  expect([
    allowed(PDF_VIEWER_DOCUMENT, preview),
    allowed("https://example.com/", viewer),
    allowed(PDF_VIEWER_DOCUMENT, content),
    allowed(PDF, viewer),
  ]).toEqual(Array(4).fill(false));
});

test("a new ticket of the same member keeps the preview, another member ends it", async () => {
  await authority.admit(PDF);
  const renewed = authority.renew();
  // Whoever counts the changes has heard of this one only now.
  signedIn.ticket = 2;
  expect(isTrusted()).toBe(false);
  await renewed;
  expect(isTrusted()).toBe(true);

  signedIn.ticket = 3;
  verifyEpoch = () => Promise.reject(new Error("out of reach"));
  await authority.renew();
  expect(isTrusted()).toBe(false);
});

test("more than eight previews push out the first", async () => {
  await authority.admit(PDF);
  for (let count = 0; count < 8; count += 1) void authority.admit(`${PDF}${count}`);
  expect(isTrusted()).toBe(false);
});
