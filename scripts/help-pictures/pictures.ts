import type { Locale } from "@rurove/desktop-contract/paths";
import type { Locator, Page } from "playwright-core";
import { exampleId } from "../../apps/local-service/src/store/ids";
import { createTranslator } from "../../apps/web/messages/create-translator";
import "../../apps/web/messages/testing/speak-every-language";

/** Whose screen it is. The draft belongs to its recorder; a colleague may only read it. */
export type Role = "member" | "recorder" | "colleague";

interface Example {
  accounts: Record<Role, string>;
  draft: string;
  /** One of its items, with what was said */
  item: string;
  /** An item of approved minutes that the member has saved, with a memo and a due date */
  saved: string;
}

const JAPANESE: Example = {
  accounts: {
    member: "misaki.sato@komorebi.example",
    recorder: "misaki.sato@komorebi.example",
    colleague: "kenta.suzuki@komorebi.example",
  },
  draft: exampleId("meeting", 2),
  item: "請求書の表示を5年分にする",
  saved: "説明文の案を作る",
};
const ENGLISH: Example = {
  accounts: {
    member: "emma.clarke@larkfield.example",
    recorder: "tom.reed@larkfield.example",
    colleague: "emma.clarke@larkfield.example",
  },
  draft: exampleId("meeting", 42),
  item: "Review the homepage on Thursday",
  saved: "Fix the contact form",
};
const VIETNAMESE: Example = {
  accounts: {
    member: "thao.le@nangmai.example",
    recorder: "minh.tran@nangmai.example",
    colleague: "thao.le@nangmai.example",
  },
  draft: exampleId("meeting", 52),
  item: "Phát hành vào mùng 1 tháng sau",
  saved: "Soạn lại phần giải thích",
};
export const EXAMPLES: Record<Locale, Example> = { ja: JAPANESE, en: ENGLISH, vi: VIETNAMESE };

export interface Picture {
  /** As the article's structure calls it */
  shot: string;
  as?: Role;
  /** After the locale. */
  path(example: Example): string;
  /** What a member does before there is something to see. */
  open?(page: Page, locale: Locale): Promise<void>;
  /** Only these parts of the window */
  parts?(page: Page, locale: Locale): Locator[];
  /** What must not go on afterwards. */
  close?(page: Page, locale: Locale): Promise<void>;
}

const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true }).first();

const live = (locale: Locale) => createTranslator(locale, "common.live");
const accountButton = (page: Page, locale: Locale) =>
  button(page, createTranslator(locale, "settings.account")("title"));
const dialog = (page: Page) => [page.getByRole("dialog").last()];

/** What opens in front of a page; the page's own words would be cut at the picture's edge. */
const inFront =
  (open: NonNullable<Picture["open"]>): Picture["open"] =>
  async (page, locale) => {
    await open(page, locale);
    await page.locator("main").evaluate((main) => {
      main.style.visibility = "hidden";
    });
  };

/** The panel before a recording, with one kind of sound chosen and connected. */
const startPanel = (source: "mic" | "pcMic") => async (page: Page, locale: Locale) => {
  await button(page, createTranslator(locale, "common.sessions")("startLive")).click();
  const panel = page.getByRole("dialog");
  await panel.getByText(live(locale)(`sourceLabel_${source}`), { exact: true }).click();
  // What is told under the pointer would cover the panel.
  await page.mouse.move(0, 0);
  await panel.locator("[data-audio-start]:enabled:not([aria-disabled=true])").waitFor();
};

const meetings = () => "/meetings";
const draft = (example: Example) => `/meetings/${example.draft}/review`;

/** In the order in which they are taken. */
export const PICTURES: readonly Picture[] = [
  {
    shot: "screen-overview-layout",
    path: meetings,
    // In a window this small it begins with icons alone, and the text calls them by their names.
    async open(page, locale) {
      await button(page, createTranslator(locale, "common.app")("navExpand")).click();
      await page.mouse.move(0, 0);
    },
  },
  { shot: "follow-up-list", path: () => "/items" },
  {
    shot: "folders-list",
    path: () => "/folders",
    parts: (page, locale) => [
      page.getByRole("heading", { level: 1 }),
      button(page, createTranslator(locale, "common.projects")("create")),
      page.getByText(createTranslator(locale, "common.projects")("scopeNote"), { exact: true }),
    ],
  },
  {
    shot: "settings-account",
    path: meetings,
    open: inFront((page, locale) => accountButton(page, locale).click()),
    parts: (page, locale) => [accountButton(page, locale), page.getByRole("dialog")],
  },
  {
    shot: "sessions-start",
    path: meetings,
    parts: (page, locale) => [
      button(page, createTranslator(locale, "common.sessions")("startLive")),
      page.getByRole("row").nth(3),
    ],
  },
  {
    shot: "check-minutes-opened",
    as: "recorder",
    path: draft,
    open: (page, locale) => button(page, EXAMPLES[locale].item).click(),
  },
  {
    shot: "approve-not-recorder",
    as: "colleague",
    path: draft,
    open: (page, locale) => button(page, createTranslator(locale, "common.review")("approve")).hover(),
    parts: (page, locale) => [
      page.getByRole("heading", { level: 1 }),
      page.getByRole("tooltip"),
      button(page, createTranslator(locale, "common.review")("document.download")),
    ],
  },
  {
    shot: "my-list-list",
    path: () => "/items/saved",
    parts: (page) => [
      page.getByRole("heading", { level: 1 }),
      page.getByRole("main").locator("section:has(li)").first(),
    ],
  },
  {
    shot: "my-list-unsave-confirm",
    path: () => "/items",
    open: inFront(async (page, locale) => {
      const name = createTranslator(locale, "common.savedItems")("savedName");
      const row = page.getByRole("listitem").filter({ hasText: EXAMPLES[locale].saved });
      await row.getByRole("button", { name }).click();
    }),
    parts: dialog,
  },
  {
    shot: "record-in-person-start",
    path: meetings,
    open: inFront(startPanel("mic")),
    parts: dialog,
  },
  {
    shot: "supported-environment-kinds",
    path: meetings,
    open: startPanel("pcMic"),
    parts: (page) => [page.locator("[role=dialog] section").first()],
  },
  {
    shot: "record-online-start",
    path: meetings,
    open: inFront(startPanel("pcMic")),
    parts: dialog,
  },
  {
    shot: "recording-active",
    path: meetings,
    async open(page, locale) {
      await startPanel("pcMic")(page, locale);
      await page.locator("[role=dialog] [data-audio-start]").click();
      await page.locator("[data-live-transport=recording]").waitFor();
      // Until a few sentences stand there
      await page.waitForTimeout(25_000);
    },
    async close(page, locale) {
      await button(page, live(locale)("stop")).click();
      await page.waitForURL(/\/review$/);
    },
  },
];
