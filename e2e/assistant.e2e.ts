import { expect, test } from "vitest";
import { exampleId } from "../apps/local-service/src/store/ids";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { openPage } from "../workbench/application/open-page";
import { reloadPage } from "../workbench/application/reload-page";
import { useApplication } from "./use-application";

const { assistant, review } = commonMessagesJa;
const app = useApplication();

test("an answer leads to what was said, and comes while its member is elsewhere", async () => {
  const button = (name: string) => app.page.getByRole("button", { name, exact: true });
  const tab = (name: string) => app.page.getByRole("tab", { name });
  const openMeeting = (meeting: number) =>
    openPage(app.page, `meetings/${exampleId("meeting", meeting)}/review`);
  const answers = app.page.getByText(assistant.answeredBy, { exact: true });

  await openMeeting(1);
  await tab(assistant.name).click();
  await button(assistant.presets.todo_by_owner).click();
  await button(assistant.sourceOpen.replace("{number}", "2")).click();
  await button(assistant.viewInTranscript).click();
  await app.page.getByText(assistant.evidenceBanner).waitFor();
  expect(await app.page.getByRole("article").filter({ hasText: "2/4" }).textContent()).toContain(
    "来週リハーサルをさせてください。",
  );
  await button(assistant.backToAnswer).click();
  await answers.waitFor();

  await app.lever("answer", { seconds: 3600 });
  await app.page.getByRole("textbox", { name: assistant.inputLabel }).fill("公開日はいつですか？");
  await app.page.keyboard.press("Enter");
  await app.page.getByText(assistant.waiting).waitFor();
  await tab(review.transcriptTitle).click();
  await openMeeting(2);
  await reloadPage(app.page);
  await button(review.edit).waitFor();
  await app.lever("answer");
  await openMeeting(1);
  // It opens by itself for the question that was left alone.
  await expect.poll(() => answers.count()).toBe(2);
  await button(assistant.history).click();
  await app.page.getByText(assistant.historyMeta.replace("{date}・", "").replace("{count}", "2")).waitFor();
});
