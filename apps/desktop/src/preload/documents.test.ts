// @vitest-environment jsdom
import type { DesktopBridge } from "@rurove/desktop-contract/bridge";
import { beforeEach, expect, test, vi } from "vitest";
import { interceptLinks } from "./link-interception";
import { installLocalStatusRetry } from "./status-retry";

const APP = "https://app.test.example";

/** A click as the user makes it: scripts can only make untrusted ones, so the listener is called by hand. */
const listenerOf = (install: (document: Document) => void) => {
  let listener = (_event: Event) => {};
  install(
    Object.create(document, {
      addEventListener: {
        value: (_type: string, added: typeof listener) => {
          listener = added;
        },
      },
      getElementById: { value: (id: string) => document.getElementById(id) },
      querySelector: { value: (selector: string) => document.querySelector(selector) },
    }),
  );
  return (selector: string, isTrusted = true) => {
    const preventDefault = vi.fn();
    listener({ isTrusted, target: document.querySelector(selector), preventDefault } as unknown as Event);
    return preventDefault.mock.calls.length > 0;
  };
};

beforeEach(() => {
  document.body.innerHTML = "";
});

test("links to administration and help open in the browser", () => {
  document.body.innerHTML = `
    <a id="admin" target="_blank" href="${APP}/ja/org-admin/members"><b>x</b></a>
    <a id="here" href="${APP}/ja/org-admin/members">x</a>
    <a id="help" target="_blank" href="${APP}/en/help/a#b">x</a>
    <a id="helper" target="_blank" href="${APP}/en/helper">x</a>
    <a id="foreign" target="_blank" href="https://example.com/en/help">x</a>
    <a id="empty" target="_blank">x</a>`;
  const openExternal = vi.fn();
  const click = listenerOf((page) => interceptLinks(page, APP, { openExternal } as unknown as DesktopBridge));
  expect(click("#admin b")).toBe(true);
  expect(openExternal).toHaveBeenLastCalledWith({ purpose: "admin", path: "/ja/org-admin/members" });
  expect(click("#help")).toBe(true);
  expect(openExternal).toHaveBeenLastCalledWith({ purpose: "help", url: `${APP}/en/help/a#b` });
  for (const other of ["#here", "#helper", "#foreign", "#empty", "body"]) expect(click(other)).toBe(false);
  expect(click("#admin", false)).toBe(false);
  expect(openExternal).toHaveBeenCalledTimes(2);
});

test("the status page's button works once, and for the user only", () => {
  document.body.innerHTML = `<main><button id="retry"><b>x</b></button><p id="result" data-retrying="…"></p></main>`;
  const send = vi.fn();
  const click = listenerOf((page) => installLocalStatusRetry(page, send));
  click("#retry", false);
  click("#result");
  expect(send).not.toHaveBeenCalled();
  click("#retry b");
  click("#retry");
  expect(send).toHaveBeenCalledOnce();
  expect(document.querySelector("main")?.outerHTML).toContain('aria-busy="true"');
  expect(document.getElementById("result")?.textContent).toBe("…");
});
