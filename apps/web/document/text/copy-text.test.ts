import { expect, test } from "vitest";
import { plainCopy, richCopy } from "./copy-text";

const MINUTES = `# 定例会

## タスク
- 見積を送る
  - 担当：佐藤
- **至急** A<B を直す
  - 内容：一行目  
    \\- 二行目

    三行目

## 予定
### 次回
来週も集まる。

| やること | 担当 |
| --- | :-: |
| 出荷\\|検品 | 森 |
`;

test("minutes read well where only characters arrive", () => {
  expect(plainCopy(MINUTES, "ja")).toBe(`定例会

【タスク】
・見積を送る
　担当：佐藤
・至急 A<B を直す
　内容：一行目
　　- 二行目

　　三行目

【予定】

◆ 次回
来週も集まる。
やること / 担当
出荷|検品 / 森`);
  expect(plainCopy("## Tasks\n- Send it\n  - Due: Friday", "vi")).toBe("■ Tasks\n- Send it\n  Due: Friday");
});

test("documents get headings, lists and tables, and no markup from the text", () => {
  const page = new DOMParser().parseFromString(richCopy(MINUTES), "text/html");
  const texts = (selector: string) => [...page.querySelectorAll(selector)].map((found) => found.textContent);
  expect(texts("h2")).toEqual(["タスク", "予定"]);
  expect(texts("body > ul > li")).toEqual([
    "見積を送る担当：佐藤",
    "至急 A<B を直す内容：一行目- 二行目三行目",
  ]);
  expect(texts("ul > li > ul > li")).toEqual(["担当：佐藤", "内容：一行目- 二行目三行目"]);
  expect(texts("td")).toEqual(["出荷|検品", "森"]);
});
