import type { DesktopProtection } from "@rurove/desktop-contract/lifecycle";
import type { BrowserWindow } from "electron";
import { expect, test, vi } from "vitest";
import { fakePage } from "../../testing/fake-page";
import { testConfig } from "../../testing/test-config";
import { LOCAL_MAIN_DOCUMENT, localEntryUrl } from "../../wire/local-documents";
import { createProtection } from "../protection";
import { createHandOff } from "./hand-off";

const INVITATION = `${testConfig.appOrigin}/ja/invite/abc`;
const HELP = `${testConfig.appOrigin}/ja/help`;

const nothing: DesktopProtection = { reason: null, sessionId: null };

const create = (protection: DesktopProtection | null = nothing) => {
  const page = fakePage();
  const reported = createProtection();
  if (protection) reported.report(protection, () => true);
  page.show(LOCAL_MAIN_DOCUMENT);
  const openUrl = vi.fn(async (_url: string) => {});
  const handOff = createHandOff({
    window: {
      webContents: page.contents,
      isDestroyed: () => false,
      loadURL: (url: string) => page.contents.loadURL(url),
    } as unknown as BrowserWindow,
    config: testConfig,
    entryUrl: localEntryUrl,
    openUrl,
    protection: reported,
  });
  return { page, openUrl, handOff };
};

test("only what belongs in the browser is opened there", async () => {
  const { openUrl, handOff, page } = create();
  for (const url of [HELP, `${testConfig.appOrigin}/ja/meetings`, "https://example.com/"])
    await handOff.open(url);
  expect(openUrl).toHaveBeenCalledExactlyOnceWith(HELP);
  expect(page.loads).toEqual([]);
});

test("a second request while one is pending is dropped", async () => {
  const { openUrl, handOff } = create();
  await Promise.all([handOff.open(HELP), handOff.open(INVITATION)]);
  expect(openUrl).toHaveBeenCalledExactlyOnceWith(HELP);
});

test.each([
  ["with nothing to lose starts afresh", nothing, [localEntryUrl()]],
  ["with unsaved edits is left alone", { reason: "unsaved", sessionId: null }, []],
  ["that has reported nothing is left alone", null, []],
] as const)("after an invitation a page %s", async (_, protection, loads) => {
  const { page, handOff } = create(protection);
  await handOff.open(INVITATION);
  expect(page.loads).toEqual(loads);
});

test("a page that has moved on meanwhile is left alone", async () => {
  const { page, handOff } = create();
  const opening = handOff.open(INVITATION);
  handOff.leaving();
  await opening;
  expect(page.loads).toEqual([]);
});
