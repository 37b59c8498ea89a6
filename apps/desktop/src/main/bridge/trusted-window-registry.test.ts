import { expect, test, vi } from "vitest";
import { fakeFrame, fakePage } from "../../testing/fake-page";
import { LOCAL_MAIN_DOCUMENT, localMiniUrl } from "../../wire/local-documents";
import { TrustedWindowRegistry } from "./trusted-window-registry";

const create = () => {
  const trustedPreviewChild = vi.fn(() => false);
  const registry = new TrustedWindowRegistry({ trustedPreviewChild });
  const main = fakePage();
  main.show(`${LOCAL_MAIN_DOCUMENT}#/meetings`);
  const mini = fakePage();
  mini.show(localMiniUrl("ja"));
  return { registry, main, mini, trustedPreviewChild };
};

test("each document gets a generation of its own, in all windows together", () => {
  const { registry, main, mini } = create();
  expect(registry.register(main.contents, "main")).toBe(1);
  expect(registry.register(mini.contents, "mini")).toBe(2);
  expect(registry.register(main.contents, "main")).toBe(3);
  expect(registry.trusts(main.sender(), "getCapabilities", 1)).toBe(false);
  expect(registry.trusts(main.sender(), "getCapabilities", 3)).toBe(true);
});

test("each page has its own methods", () => {
  const { registry, main, mini } = create();
  registry.register(main.contents, "main");
  registry.register(mini.contents, "mini");
  expect(registry.trusts(main.sender(), "localApi")).toBe(true);
  expect(registry.trusts(main.sender(), "sendCommand")).toBe(false);
  expect(registry.trusts(mini.sender(), "sendCommand")).toBe(true);
  expect(registry.trusts(mini.sender(), "getCapabilities")).toBe(false);
});

test("the main document may change its fragment, the mini document may not", () => {
  const { registry, main, mini } = create();
  registry.register(main.contents, "main");
  registry.register(mini.contents, "mini");
  main.move(`${LOCAL_MAIN_DOCUMENT}#/ja/items`);
  mini.move(localMiniUrl("en"));
  expect(registry.trusts(main.sender(), "openExternal")).toBe(true);
  expect(registry.trusts(mini.sender(), "sendCommand")).toBe(false);
  expect(registry.reconcile(mini.contents, "mini")).toBe(false);
});

test("a suspended document is heard again only if it stayed", () => {
  const { registry, main } = create();
  const generation = registry.register(main.contents, "main");
  registry.suspend(main.contents.id);
  expect(registry.generationOf(main.contents.id)).toBeUndefined();
  expect(registry.trusts(main.sender(), "localApi")).toBe(false);
  expect(registry.reconcile(main.contents, "main")).toBe(true);
  expect(registry.trusts(main.sender(), "localApi", generation)).toBe(true);

  registry.suspend(main.contents.id);
  main.show(LOCAL_MAIN_DOCUMENT);
  expect(registry.reconcile(main.contents, "main")).toBe(false);
});

test.each([
  [
    "a page of the service",
    { url: "https://app.rurove.example/ja/meetings", origin: "https://app.rurove.example" },
  ],
  ["a page at our address with another origin", { url: LOCAL_MAIN_DOCUMENT, origin: "null" }],
  ["the mini document in the main window", { url: localMiniUrl("ja") }],
])("%s is not trusted", (_, frame) => {
  const { registry, main } = create();
  main.show(frame.url, frame);
  registry.register(main.contents, "main");
  expect(registry.trusts(main.sender(), "getCapabilities")).toBe(false);
});

test("another frame of our origin silences the page, unless it is an admitted preview", () => {
  const { registry, main, trustedPreviewChild } = create();
  const child = fakeFrame({ url: "blob:rurove://app/x" });
  main.show(LOCAL_MAIN_DOCUMENT, { children: [child] });
  const generation = registry.register(main.contents, "main");
  expect(registry.trusts(main.sender(), "localApi")).toBe(false);
  expect(registry.trusts({ sender: main.contents, senderFrame: child }, "localApi")).toBe(false);
  trustedPreviewChild.mockReturnValue(true);
  expect(registry.trusts(main.sender(), "localApi")).toBe(true);
  expect(trustedPreviewChild).toHaveBeenLastCalledWith(child, generation);
});
