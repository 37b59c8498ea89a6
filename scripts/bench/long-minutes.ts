import { createApiClient } from "@rurove/api-client/create-client";
import { byItemField } from "@rurove/api-client/item-fields";
import {
  getMinutesReview,
  type MinutesBlock,
  type MinutesContent,
  type MinutesItem,
  postMinutesDraft,
} from "@rurove/api-client/resources/minutes";
import type { Page } from "playwright-core";
import { exampleId } from "../../apps/local-service/src/store/ids";
import { openPage } from "../../workbench/application/open-page";
import { timeToPaint } from "./page-times";
import { signedInFetch } from "./signed-in-fetch";

const TYPED = "11月16日";
const LINES = 1800;
const ITEMS = 700;
const MEETING = exampleId("meeting", 2);

const item = (index: number): MinutesItem => ({
  id: null,
  type: index % 2 ? "task" : "decision",
  title: `検査の手順 ${index} を改める`,
  detail: "監査の前に、治具の点検表にも入れる。",
  ...byItemField(() => null),
  assignee_text: index % 2 ? "鈴木" : null,
  evidence_segment_ids: [],
  evidence_quotes: {},
  document_key: `item-${index}`,
  source_section: null,
  no_source: false,
  saved: false,
});

/** The same items and lines: below a text, or in a table of minutes with a layout of their own. */
const minutesOf = (isStructured: boolean): MinutesContent => {
  const items = Array.from({ length: ITEMS }, (_, index) => item(index));
  const text = Array.from(
    { length: LINES },
    (_, index) => `- 量産開始は11月${(index % 30) + 1}日で進める。`,
  ).join("\n");
  const rows = items.map(({ document_key }) => document_key);
  const columns = [
    { label: "内容", field: "title" },
    { label: "担当", field: "assignee_text" },
  ];
  const blocks: MinutesBlock[] = [
    { kind: "table", columns, rows },
    { kind: "text", content: text },
  ];
  return {
    items,
    body_markdown: `## 討議内容\n${text}`,
    structured_content: isStructured
      ? { title: "議事録", metadata: [], sections: [{ key: "talk", title: "討議", blocks }] }
      : null,
  };
};

/** The slowest key in the minutes of a whole day, in ms. The page is signed in and speaks Japanese. */
export const measureLongMinutes = async (page: Page, service: string) => {
  const client = createApiClient({ baseUrl: service, fetch: await signedInFetch(service) });
  const button = (name: string) => page.getByRole("button", { name, exact: true });

  const measure = async (isStructured: boolean) => {
    const { minutes } = await getMinutesReview(client, MEETING);
    if (!minutes) throw new Error("The example meeting has no minutes.");
    const { version, revision } = minutes;
    await postMinutesDraft(client, MEETING, { version, revision, ...minutesOf(isStructured) });

    await openPage(page, `meetings/${MEETING}/review`);
    await button("編集").click();
    await page.locator("textarea[data-line]").nth(2).click();
    const keys: number[] = [];
    for (const letter of TYPED)
      keys.push(await timeToPaint(page, "input", () => page.keyboard.insertText(letter)));
    const fields = await page.locator("textarea").count();
    await button("キャンセル").click();
    await button("破棄する").click();
    await page.getByRole("link", { name: "会議", exact: true }).click();
    return { fields, key: Math.max(...keys) };
  };
  return { text: await measure(false), structured: await measure(true) };
};
