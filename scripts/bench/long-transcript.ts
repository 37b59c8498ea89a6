import type { Page } from "playwright-core";
import { EXAMPLE_PASSWORD } from "../../apps/local-service/src/example/accounts";
import { FOLDERS } from "../../apps/local-service/src/example/folders";
import { openPage } from "../../workbench/application/open-page";
import { MAIN_ACCOUNT } from "../../workbench/application/sign-in";
import { scroll, timeToFirstRows, timeToPaint } from "./page-times";

/** About three hours of talk */
const SENTENCES = 5000;
const CORRECTION = "11月16日です。";
const SEARCHED = "校正の手順";

const SECONDS_A_SENTENCE = 2;
const SPEAKERS = ["佐藤", "鈴木", "高橋", "Lan"];
const SAID = [
  "量産開始は11月9日で進めましょう。",
  "圧力センサーの入荷が2週間ほど遅れると、今朝連絡がありました。",
  "代替品の見積もりは来週の火曜までに取れますか。",
  "Dây chuyền ở Hà Nội trống từ ngày 9 tháng 11, nên chúng tôi có thể bắt đầu ngay.",
  "はい。",
  "The calibration steps still have to go into the fixture's checklist before the audit.",
  "校正の手順を1つ増やした効果だと思います。",
];

const time = (sentence: number) =>
  `${new Date(sentence * SECONDS_A_SENTENCE * 1000).toISOString().slice(11, 19)},000`;

/** A meeting of the main account that waits for its minutes, with as many sentences as wanted. Gives its id. */
export async function addLongTranscript(
  service: string,
  sentences: number,
  last = SAID[(sentences - 1) % SAID.length],
): Promise<string> {
  const login = await fetch(`${service}/api/v1/auth/login`, {
    method: "POST",
    headers: { "content-type": "application/json" },
    body: JSON.stringify({ email: MAIN_ACCOUNT, password: EXAMPLE_PASSWORD }),
  });
  const cookie = login.headers.get("set-cookie")?.split(";")[0] ?? "";

  const cues = Array.from({ length: sentences }, (_, index) => {
    // Everybody says three sentences in a row.
    const speaker = SPEAKERS[Math.floor(index / 3) % SPEAKERS.length];
    const said = index === sentences - 1 ? last : SAID[index % SAID.length];
    return `${index + 1}\n${time(index)} --> ${time(index + 1)}\n${speaker}: ${said}\n`;
  });
  const body = new FormData();
  body.set("file", new File([cues.join("\n")], "three-hours.srt"));
  body.set("project_id", FOLDERS.private);
  body.set("title", "Three hours of talk");
  const answer = await fetch(`${service}/api/v1/sessions/import-transcript`, {
    method: "POST",
    headers: { cookie },
    body,
  });
  if (!answer.ok) throw new Error(`The transcript was refused: ${await answer.text()}`);
  return (await answer.json()).id;
}

/** What the member feels when they correct a long meeting, in ms. The page is signed in and speaks Japanese. */
export const measureLongTranscript = async (page: Page, service: string) => {
  const meeting = await addLongTranscript(service, SENTENCES);
  const firstRows = await timeToFirstRows(page, '"transcript":[{', "[data-transcript-line]", () =>
    openPage(page, `meetings/${meeting}/review`),
  );
  const button = (name: string) => page.getByRole("button", { name, exact: true });
  const editor = await timeToPaint(page, "click", () => button("文字起こしを編集").click());
  const sentences = page.getByRole("dialog").locator("[data-focus^='row:']");
  const scrolling = await scroll(page, sentences);

  const type = async (text: string) => {
    const keys: number[] = [];
    for (const letter of text)
      keys.push(await timeToPaint(page, "input", () => page.keyboard.insertText(letter)));
    return Math.max(...keys);
  };
  await sentences.nth(2).click();
  await page.getByLabel("発言を修正").waitFor();
  const correct = await type(CORRECTION);
  await page.keyboard.press("Escape");
  await button("検索・置換").click();
  const search = await type(SEARCHED);
  await page.getByRole("dialog").getByRole("button", { name: "閉じる", exact: true }).click();
  return { sentences: SENTENCES, firstRows, editor, correct, search, ...scrolling };
};
