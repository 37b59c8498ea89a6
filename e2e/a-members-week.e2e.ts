import { afterAll, beforeAll, test } from "vitest";
import { connectorProviderLabels } from "../apps/web/connectors/connector-providers";
import { createTranslator } from "../apps/web/messages/create-translator";
import "../apps/web/messages/testing/speak-every-language";
import type { Application } from "../workbench/application/desk";
import { signIn } from "../workbench/application/sign-in";
import { pressStart } from "./open-recording";
import { startVoice } from "./start-voice";
import { useDesk } from "./use-application";

const common = createTranslator("ja", "common");
const connectors = createTranslator("ja", "connectors");
const settings = createTranslator("ja", "settings");
const tour = createTranslator("ja", "tour");
const welcome = createTranslator("ja", "orgAdmin.welcome");

const SAID = [
  "それでは始めます。",
  "検査治具は、来月から新しいものに切り替えます。",
  "使い方の資料は、私が金曜までに作ります。",
  "在庫が足りなくなるおそれがあります。",
];
const TASK = "使い方の資料は、金曜までに作る";
const FOLDER = "検査の改善";

const desk = useDesk();
let voice: Awaited<ReturnType<typeof startVoice>>;
let app: Application;
beforeAll(async () => {
  voice = await startVoice(desk.folder);
  await desk.lever("speech", { tones: true, script: SAID.map((text) => ({ text, speaker: "1" })) });
  app = await desk.open({ env: voice.env });
});
afterAll(() => voice.end());

const button = (name: string) => app.page.getByRole("button", { name, exact: true });
const dialog = () => app.page.getByRole("dialog");
const go = (name: string) => app.page.getByRole("link", { name, exact: true }).first().click();

test("on Monday a new member is shown round and prepares a folder for the team", async () => {
  const { page } = app;
  await signIn(page, "yumi.tanaka@komorebi.example");
  await button(welcome("later")).click();
  await button(tour("start")).click();
  for (const name of ["next", "next", "done", "home"] as const) await button(tour(name)).last().click();

  await go(common("nav.projects"));
  await button(common("projects.create")).click();
  await page.getByLabel(common("projects.nameLabel")).fill(FOLDER);
  await page.keyboard.press("Enter");
  await go(FOLDER);
  await button(common("projects.templateChange")).click();
  await page.getByRole("option", { name: "定例の進捗確認" }).click();
  await page.getByText(settings("templateManager.savedFolderDefault")).waitFor();
  await page.getByRole("tab", { name: common("projects.tab.glossary") }).click();
  await page.getByRole("textbox", { name: common("glossary.fieldTerm"), exact: true }).fill("検査治具");
  await page.keyboard.press("Enter");
  await page.getByRole("row", { name: "検査治具" }).waitFor();
});

test("on Tuesday she records in it, and an outage takes no word away", async () => {
  const { page } = app;
  await page.getByRole("tab", { name: common("projects.tab.overview") }).click();
  await go(common("projects.startMeeting"));
  await pressStart(page);
  await voice.say(0, 1);
  await desk.lever("speech", { refuse_ms: 5000 });
  await desk.lever("speech", { close: 1006 });
  await voice.say(2);
  await page.locator("[data-live-transport=recording]").waitFor();
  await voice.say(3);
  await page
    .locator("[data-live-transport]")
    .getByRole("button", { name: common("live.stop"), exact: true })
    .click();
  await button(common("review.postStop.create")).click();
  await button(common("review.approve")).waitFor();
});

test("on Wednesday she checks the minutes against what was said, and approves them", async () => {
  const { page } = app;
  await page.getByRole("button", { name: TASK }).first().click();
  // The number of the evidence stands before the very words.
  await page.locator("[data-transcript-line]", { hasText: /^1使い方の資料は、私が/ }).waitFor();
  await button(common("review.approve")).click();
  await page
    .getByRole("alertdialog")
    .getByRole("button", { name: common("review.approve") })
    .click();
  await page.getByRole("dialog", { name: common("review.approveSuccessTitle") }).waitFor();
  await button(common("review.document.close")).last().click();
});

test("on Thursday the task becomes an issue, and a guest reads the minutes", async () => {
  const { page } = app;
  await button(connectors("sendTo.menu")).click();
  await page.getByRole("menuitem", { name: connectors("sendTo.connectProviders") }).click();
  const backlog = dialog().getByRole("listitem").filter({ hasText: connectorProviderLabels.backlog });
  await backlog.getByRole("button").first().click();
  await page.getByLabel(connectors("personal.backlogAddress")).fill("komorebi.backlog.com");
  await button(connectors("personal.consentBacklog")).click();
  await desk.systemBrowser.visit((browser) => browser.locator("button[name=approve]").click());
  await backlog.getByText(connectors("connected")).waitFor();
  await page.keyboard.press("Escape");

  await button(connectors("sendTo.menu")).click();
  await page.getByRole("menuitem", { name: connectors("sendTo.groups.tasks") }).click();
  await page.getByRole("menuitem", { name: connectorProviderLabels.backlog }).click();
  await page.getByLabel(connectors("execution.targetProject")).selectOption("KMR");
  const row = (name: string | RegExp) => dialog().getByRole("region", { name });
  await row(/切り替える/)
    .getByRole("checkbox")
    .uncheck();
  await row(TASK).getByRole("combobox").first().selectOption({ index: 1 });
  await button(connectors("execution.create", { count: 1 })).click();
  await row(TASK).getByRole("link", { name: /^KMR-/ }).waitFor();
  await page.keyboard.press("Escape");

  await button(common("sharing.share")).click();
  await page.getByRole("combobox", { name: common("sharing.who") }).click();
  await page.getByRole("option", { name: common("sharing.audience.guest") }).click();
  const passcode = (await page.getByText(/^\d{6}$/).textContent()) as string;
  await button(common("sharing.createLink")).click();
  const link = await page.getByRole("textbox", { name: common("sharing.link") }).inputValue();
  await page.keyboard.press("Escape");
  await desk.systemBrowser.visit(
    async (guest) => {
      await guest.getByLabel(common("sharing.passcode")).fill(passcode);
      await guest.getByRole("button", { name: common("sharing.enter") }).click();
      await guest.getByText(TASK).first().waitFor();
    },
    desk.service + new URL(link).pathname + new URL(link).hash,
  );
});

test("on Friday she follows it up from her own list, and finds the meeting again", async () => {
  const { page } = app;
  const item = page.locator("article").filter({ hasText: TASK });
  await item.getByRole("button", { name: common("savedItems.save") }).click();
  await go(common("nav.items"));
  await go(common("savedItems.title"));
  await button(common("myList.tick.markDoneNamed", { title: TASK })).click();
  await page.getByText(common("myList.notice.done", { title: TASK })).waitFor();

  await page.keyboard.press("Control+k");
  await page.keyboard.type("検査治具");
  await page.keyboard.press("Enter");
  await page.waitForURL(/\/review/);
  await page
    .getByRole("heading", { name: /検査治具/ })
    .first()
    .waitFor();
});
