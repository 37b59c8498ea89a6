import type { IpcRenderer } from "electron";
import { expect, test, vi } from "vitest";
import { fakeIpc } from "../../testing/fake-ipc";
import { fakePage } from "../../testing/fake-page";
import { CALLS, MESSAGES } from "../../wire/channels";
import { LOCAL_MAIN_DOCUMENT, localMiniUrl } from "../../wire/local-documents";
import { createPageChannels } from "./page-channels";
import { TrustedWindowRegistry } from "./trusted-window-registry";

vi.mock("electron", () => ({}));

const { showDownload } = CALLS;
const action = { id: "0d000000-0000-4000-8000-000000000001", action: "open" };

const create = () => {
  const registry = new TrustedWindowRegistry({ trustedPreviewChild: () => false });
  const { ipc, transportOf } = fakeIpc();
  const page = fakePage();
  const frame = page.show(LOCAL_MAIN_DOCUMENT);
  registry.register(page.contents, "main");
  const status = { isShown: false };
  const channels = createPageChannels({ registry, isStatusPage: () => status.isShown, ipc });
  const handle = vi.fn(() => "done" as const);
  channels.handle(showDownload, handle);
  return { registry, page, status, channels, handle, renderer: transportOf(page.sender, frame) };
};
const ask = (renderer: IpcRenderer, ...args: unknown[]) => renderer.invoke(showDownload.channel, ...args);

test("a handler gets what a page of ours sends in the right form, and nothing else", async () => {
  const { registry, page, handle, renderer } = create();
  expect(await ask(renderer, action)).toBe("done");
  for (const args of [[], [{ ...action, id: "1" }], [action, action]]) {
    expect(await ask(renderer, ...args)).toBe("expired");
  }
  page.show(localMiniUrl("ja"));
  registry.register(page.contents, "mini");
  expect(await ask(renderer, action)).toBe("expired");
  expect(handle).toHaveBeenCalledOnce();
});

test("the status page alone may ask for a retry", () => {
  const { status, channels, renderer } = create();
  const retry = vi.fn();
  channels.listen(MESSAGES.retry, retry);
  renderer.send(MESSAGES.retry.channel);
  expect(retry).not.toHaveBeenCalled();
  status.isShown = true;
  renderer.send(MESSAGES.retry.channel, "argument");
  expect(retry).not.toHaveBeenCalled();
  renderer.send(MESSAGES.retry.channel);
  expect(retry).toHaveBeenCalledOnce();
});

test("no channel stays open", async () => {
  const { channels, renderer } = create();
  channels.dispose();
  await expect(ask(renderer, action)).rejects.toThrow("No handler");
});
