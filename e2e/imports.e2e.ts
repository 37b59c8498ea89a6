import { writeFile } from "node:fs/promises";
import { join } from "node:path";
import { beforeAll, beforeEach, expect, test } from "vitest";
import { exampleId } from "../apps/local-service/src/store/ids";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { settingsMessagesJa } from "../apps/web/messages/ja/settings";
import { openPage } from "../workbench/application/open-page";
import { MAIN_ACCOUNT, signIn } from "../workbench/application/sign-in";
import { installPageCalls, readService } from "./page-calls";
import { useApplication } from "./use-application";

const { adminInteraction, fileImport, live, nav, review } = commonMessagesJa;
const app = useApplication();

const open = async (source: "upload-audio" | "import-transcript") => {
  await openPage(app.page, `meetings/new?source=${source}`);
  await app.page
    .getByText(source === "upload-audio" ? fileImport.audioLede : fileImport.transcriptLede)
    .waitFor();
};
const choose = (name: string, content: string | Buffer) =>
  app.page.locator("input[type=file]").setInputFiles({
    name,
    mimeType: "",
    buffer: typeof content === "string" ? Buffer.from(content) : content,
  });
/** Playwright's own way hands over a copy, which nobody changes on the disk. */
async function chooseOnDisk(path: string): Promise<void> {
  const browser = await app.page.context().newCDPSession(app.page);
  const { result } = await browser.send("Runtime.evaluate", {
    expression: "document.querySelector('input[type=file]')",
  });
  await browser.send("DOM.setFileInputFiles", { files: [path], objectId: result.objectId });
  await browser.detach();
}
const start = () => app.page.getByRole("button", { name: fileImport.create, exact: true }).click();
const title = () => app.page.getByLabel(live.fieldTitle);

/** The sentences of the meeting that the page has arrived at. */
const importedLines = async () => {
  await app.page.waitForURL(/\/review$/);
  const [, id] = /meetings\/([^/]+)\/review$/.exec(app.page.url()) ?? [];
  const { session, transcript } = await readService(app.page, "GET", `minutes/${id}/review`);
  return { title: session.title, said: transcript.map((line: { text_ja: string }) => line.text_ja) };
};

beforeAll(() => installPageCalls(app.page));
beforeEach(() => open("import-transcript"));

test.each([
  [
    "of a Windows computer",
    "a.srt",
    "1\r\n00:00:01,000 --> 00:00:02,000\r\nはい。\r\n\r\n2\r\n00:00:03,000 --> 00:00:04,000\r\nでは。\r\n",
  ],
  ["of an old Mac", "a.txt", "はい。\rでは。\r"],
  [
    "with people who interrupt each other",
    "a.vtt",
    "WEBVTT\n\n00:01.000 --> 00:05.000\nはい。\n\n00:02.000 --> 00:03.000\nでは。\n",
  ],
])("a transcript %s becomes a meeting", async (_, name, content) => {
  await title().fill(`会議 ${name}`);
  await choose(name, content);
  await start();
  expect(await importedLines()).toEqual({ title: `会議 ${name}`, said: ["はい。", "では。"] });
});

test("each refusal says what is wrong, and what was typed stays", async () => {
  const { page } = app;
  await title().fill("価格の相談");
  const line = fileImport.lineError.replace("{line}", "3");
  // "価格" as old Japanese programs write it
  const shiftJis = Buffer.from([0x89, 0xbf, 0x8a, 0x69]);
  const files: [name: string, content: string | Buffer, text: string][] = [
    ["empty.txt", "", fileImport.invalidFile],
    ["shift-jis.txt", shiftJis, fileImport.invalidFile],
    ["picture.docx", "\x89PNG", fileImport.invalidFile],
    ["broken.vtt", "WEBVTT\n\n00:99.000 --> 00:01.000\nはい", `${fileImport.invalidFile} ${line}`],
  ];
  for (const [name, content, text] of files) {
    await choose(name, content);
    await start();
    await expect.poll(() => page.getByRole("alert").textContent()).toBe(text);
    expect(await title().inputValue()).toBe("価格の相談");
    await page.getByText(name.split(".")[0] as string, { exact: true }).waitFor();
  }
});

test("a file that was mended after its refusal is chosen again", async () => {
  const { page } = app;
  const path = join(app.folder, "talk.srt");
  await writeFile(path, "1\n00:00:01,000 --> 0:x\nはい。");
  await chooseOnDisk(path);
  await start();
  await page.getByText(fileImport.lineError.replace("{line}", "2")).waitFor();
  await writeFile(path, "1\n00:00:01,000 --> 00:00:02,000\nはい。");
  await start();
  await page.getByText(fileImport.noFile).waitFor();
  await chooseOnDisk(path);
  await start();
  expect((await importedLines()).said).toEqual(["はい。"]);
});

test("nobody leaves an upload by accident, and what was written for a lost file gets into no other meeting", async () => {
  const { page } = app;
  const press = (name: string) => page.getByRole("button", { name, exact: true }).click();
  const background = () => page.getByLabel(live.fieldContext);
  const language = () => page.getByLabel(live.fieldLanguage);
  const written = async () => {
    await press(live.advancedSettings);
    const texts = [await title().inputValue(), await background().inputValue()];
    await press(fileImport.done);
    return texts;
  };
  const [lost, other] = ["a.mp3", "b.mp3"].map((name) => join(app.folder, name)) as [string, string];
  for (const path of [lost, other]) await writeFile(path, `ID3${"x".repeat(100_000)}`);

  await open("upload-audio");
  const empty = await written();
  await press(live.advancedSettings);
  await background().fill("A社との契約");
  await language().selectOption("en");
  await press(fileImport.done);
  await title().fill("A社の録音");
  await page.getByRole("link", { name: nav.projects, exact: true }).click();
  await page.getByText(adminInteraction.discardTitle).waitFor();
  await page.keyboard.press("Escape");
  await chooseOnDisk(lost);
  await app.lever("fault", { path: "sessions/upload-audio", times: 1, delay_ms: 3000, cut: "after" });
  await start();
  await page.getByText(fileImport.uploadKeepOpen).waitFor();
  await page.getByRole("link", { name: nav.projects, exact: true }).click();
  const noticeToWait = page.getByText(settingsMessagesJa.navigation.busy);
  await noticeToWait.waitFor();
  await page.getByText(fileImport.connectionLost).waitFor();
  await noticeToWait.waitFor({ state: "detached" });
  expect(await written()).toEqual(["A社の録音", "A社との契約"]);

  await chooseOnDisk(other);
  await expect.poll(written).toEqual(empty);
  await chooseOnDisk(lost);
  await page.getByText(fileImport.connectionLost).waitFor();
  await page.getByRole("link", { name: fileImport.back }).click();
  await page.getByRole("link", { name: "A社の録音" }).waitFor();

  await open("upload-audio");
  await page.getByText(fileImport.noFile).waitFor();
  expect(await written()).toEqual(empty);
  await page.goBack();
  await page.goBack();
  await page.getByText(fileImport.connectionLost).waitFor();
  expect(await written()).toEqual(["A社の録音", "A社との契約"]);
  await start();
  await page.waitForURL(/\/review$/);

  // Only the language stays, as its field promises.
  await open("upload-audio");
  await page.getByText(fileImport.noFile).waitFor();
  expect(await written()).toEqual(empty);
  await press(live.advancedSettings);
  expect(await language().inputValue()).toBe("en");
  await press(fileImport.done);
});

test("an upload outlives a session that has run out", async () => {
  const { page } = app;
  await open("upload-audio");
  await title().fill("朝の録音");
  await choose("talk.mp3", `ID3${"x".repeat(100_000)}`);
  // Any other request would find out first, and take the button away.
  await app.lever("fault", { path: "sessions/upload-audio", delay_ms: 2000 });
  await start();
  await app.lever("session", { email: MAIN_ACCOUNT, do: "expire" });
  await signIn(page);
  expect(await title().inputValue()).toBe("朝の録音");
  expect(await page.getByRole("alert").count()).toBe(0);
  // Tried again from a notice as well, it would be there twice.
  await expect.poll(() => page.locator("[data-floating-notice]").count()).toBe(0);
  await start();
  await page.waitForURL(/\/review$/);
});

test("a title that is still being saved doesn't take the member back from the transcript", async () => {
  const { page } = app;
  const id = exampleId("meeting", 7);
  await openPage(page, `meetings/${id}/review`);
  const waiting = page.getByText(fileImport.transcribingKeepOpen);
  await waiting.waitFor();
  await app.lever("fault", { path: `sessions/${id}`, method: "PATCH", delay_ms: 7000 });
  await page.getByRole("button", { name: review.renameTitle }).click();
  await page.getByRole("textbox", { name: review.renameTitle }).fill("販売店の声");
  await page.keyboard.press("Enter");
  await app.lever("meeting", { id, session_status: "stopped" });
  await waiting.waitFor({ state: "detached" });
  // Whoever were taken back would stay there for a while.
  await app.lever("fault", { path: `minutes/${id}/review`, delay_ms: 5000 });
  await page.getByRole("heading", { name: "販売店の声" }).waitFor();
  expect(await waiting.count()).toBe(0);
});
