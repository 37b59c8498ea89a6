import type { ConnectorProvider } from "@rurove/desktop-contract/connectors";
import type { Locale } from "@rurove/desktop-contract/paths";
import type { Page } from "playwright-core";
import { EXAMPLE_LINK, EXAMPLE_PASSCODE } from "../../apps/local-service/src/example/shares";
import { exampleId } from "../../apps/local-service/src/store/ids";
import { connectorProviderLabels } from "../../apps/web/connectors/connector-providers";
import { SETTINGS_OPEN_EVENT } from "../../apps/web/lib/settings-events";
import { createTranslator } from "../../apps/web/messages/create-translator";
import "../../apps/web/messages/testing/speak-every-language";
import { SETTINGS_SECTIONS } from "../../apps/web/settings/section-keys";

export interface Screen {
  name: string;
  /** After the locale. */
  path: string;
  /** Down to its end, not only what the window shows. */
  whole?: boolean;
  /** What a member does before there is something to see. */
  open?(page: Page, locale: Locale): Promise<void>;
}

/** Presses the first control of that name, if this width has one and it isn't pressed already. */
const press = (name: (locale: Locale) => string) => async (page: Page, locale: Locale) => {
  const button = page.getByRole("button", { name: name(locale), exact: true }).first();
  const isPressed = async () => (await button.getAttribute("aria-pressed")) === "true";
  if ((await button.isVisible()) && !(await isPressed())) await button.click();
  await page.waitForTimeout(300);
};

/** Opens the settings there; on phones it is the section alone. */
const settings = (section: string) => async (page: Page) => {
  await page.evaluate((name) => window.dispatchEvent(new Event(name)), SETTINGS_OPEN_EVENT);
  await page.locator(`[data-app-tour-section=${section}]`).click();
  await page.waitForTimeout(400);
};

/** Opens one of the member's own templates in the workbench. */
const workbench = (template: number) => async (page: Page, locale: Locale) => {
  await settings("templates")(page);
  const card = page.locator(`[data-template="personal:${exampleId("template", template)}"]`);
  if (await card.isHidden()) await page.locator("[role=radiogroup] > [aria-expanded=false]").click();
  const preview = createTranslator(locale, "settings.templateScreens")("preview");
  await card.getByRole("button", { name: preview }).click();
  const edit = createTranslator(locale, "settings.templateWorkbench")("editThis");
  await page.getByRole("button", { name: edit }).click();
  await page.waitForTimeout(400);
};

/** Opens the menu of approved minutes, and there an entry if one is named. */
const sendTo = (entry?: "myList" | "copy") => async (page: Page, locale: Locale) => {
  const t = createTranslator(locale, "connectors.sendTo");
  await page.locator('[data-help-anchor="send/menu:1"]:visible').click();
  await page.getByRole("menuitem").first().waitFor();
  if (entry) await page.getByRole("menuitem", { name: t(entry) }).click();
  await page.waitForTimeout(400);
};

/** Opens the dialog for issues, with the fields of the first one that would be created. */
const sendIssues = async (page: Page, locale: Locale) => {
  await sendTo()(page, locale);
  const group = createTranslator(locale, "connectors.sendTo")("groups.tasks");
  await page.getByRole("menuitem", { name: group }).click();
  await page.getByRole("menuitem", { name: /Backlog/ }).click();
  const openFields = createTranslator(locale, "connectors.execution")("openFields");
  await page.getByRole("button", { name: openFields }).first().click();
  await page.waitForTimeout(400);
};

/** Opens the dialog of a place that takes whole minutes. */
const sendMinutes = (group: "storage" | "messages", provider: ConnectorProvider) => {
  return async (page: Page, locale: Locale) => {
    await sendTo()(page, locale);
    const name = createTranslator(locale, "connectors.sendTo")(`groups.${group}`);
    await page.getByRole("menuitem", { name }).click();
    await page.getByRole("menuitem", { name: connectorProviderLabels[provider] }).click();
    await page.waitForTimeout(600);
  };
};

/** On phones it is among what can be done besides. */
const openSharing = async (page: Page, locale: Locale) => {
  const t = createTranslator(locale, "common.sharing");
  const button = page.getByRole("button", { name: new RegExp(`^(${t("share")}|${t("active")})$`) });
  const more = page.getByRole("button", { name: createTranslator(locale, "common.review")("phone.more") });
  await button.or(more).first().waitFor();
  if (await more.isVisible()) await more.click();
  await button.click();
  await page.waitForTimeout(400);
};

const sessions = (locale: Locale) => createTranslator(locale, "common.sessions");

/** Add a screen here and it is in every picture set. */
export const SCREENS: readonly Screen[] = [
  { name: "meetings", path: "/meetings" },
  { name: "meetings-filters", path: "/meetings", open: press((locale) => sessions(locale)("filtersLabel")) },
  {
    name: "search",
    path: "/meetings",
    async open(page) {
      await page.keyboard.press("Control+k");
      await page.locator("[role=dialog] input").waitFor();
    },
  },
  { name: "meetings-trash", path: "/meetings", open: press((locale) => sessions(locale)("trash")) },
  {
    name: "account-menu",
    path: "/meetings",
    open: press((locale) => createTranslator(locale, "settings.account")("title")),
  },
  { name: "new-meeting", path: "/meetings/new" },
  { name: "review", path: `/meetings/${exampleId("meeting", 1)}/review` },
  {
    name: "review-assistant",
    path: `/meetings/${exampleId("meeting", 1)}/review`,
    async open(page, locale) {
      await page.getByRole("tab", { name: /AI/ }).click();
      const newChat = createTranslator(locale, "common.assistant")("newChat");
      await page.getByRole("button", { name: newChat }).click();
    },
  },
  { name: "send-menu", path: `/meetings/${exampleId("meeting", 1)}/review`, open: sendTo() },
  { name: "send-my-list", path: `/meetings/${exampleId("meeting", 1)}/review`, open: sendTo("myList") },
  { name: "send-issues", path: `/meetings/${exampleId("meeting", 1)}/review`, open: sendIssues },
  {
    name: "send-drive",
    path: `/meetings/${exampleId("meeting", 1)}/review`,
    open: sendMinutes("storage", "google_drive"),
  },
  {
    name: "send-slack",
    path: `/meetings/${exampleId("meeting", 1)}/review`,
    open: sendMinutes("messages", "slack"),
  },
  { name: "send-copy", path: `/meetings/${exampleId("meeting", 1)}/review`, open: sendTo("copy") },
  { name: "share", path: `/meetings/${exampleId("meeting", 33)}/review`, open: openSharing },
  { name: "share-active", path: `/meetings/${exampleId("meeting", 1)}/review`, open: openSharing },
  { name: "review-structured", path: `/meetings/${exampleId("meeting", 32)}/review` },
  { name: "items", path: "/items" },
  { name: "my-list", path: "/items/saved" },
  { name: "import", path: "/meetings/new?source=upload-audio" },
  { name: "bot-invite", path: "/meetings/new?source=meeting-bot" },
  { name: "bot-live", path: `/meetings/${exampleId("meeting", 11)}/bot` },
  { name: "folders", path: "/folders" },
  { name: "folder", path: `/folders/${exampleId("folder", 2)}` },
  { name: "folder-members", path: `/folders/${exampleId("folder", 2)}?tab=members` },
  { name: "folder-glossary", path: `/folders/${exampleId("folder", 2)}?tab=glossary` },
  { name: "folder-history", path: `/folders/${exampleId("folder", 2)}?tab=history` },
  ...SETTINGS_SECTIONS.map((section) => ({
    name: `settings-${section}`,
    path: "/meetings",
    open: settings(section),
  })),
  { name: "template-outline", path: "/meetings", open: workbench(1) },
  { name: "template-layout", path: "/meetings", open: workbench(7) },
  {
    name: "feedback",
    path: "/meetings",
    open: press((locale) => createTranslator(locale, "common.feedback")("button")),
  },
  { name: "not-found", path: "/nowhere" },
  { name: "kit", path: "/kit", whole: true },
  {
    name: "transcript-editor",
    path: `/meetings/${exampleId("meeting", 6)}/review`,
    open: press((locale) => createTranslator(locale, "common.transcriptEdit")("open")),
  },
  // The choice of the calendar stays, so it comes last.
  { name: "calendar", path: "/meetings", open: press((locale) => sessions(locale)("calendar.calendar")) },
];

const SHARED = EXAMPLE_LINK.replace("/s/", "/share/");

/** What guests see in their own browser, in this order: who has entered isn't asked again. */
export const GUEST_SCREENS: readonly Screen[] = [
  { name: "shared-passcode", path: SHARED },
  {
    name: "shared-meeting",
    path: SHARED,
    async open(page) {
      const passcode = page.locator("input[autocomplete=one-time-code]");
      if (await passcode.isVisible()) await passcode.fill(EXAMPLE_PASSCODE);
      await page.keyboard.press("Enter");
      await page.locator("main h2").first().waitFor();
      await page.waitForTimeout(300);
    },
  },
];
