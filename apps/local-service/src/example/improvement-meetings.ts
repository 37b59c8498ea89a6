import type { ItemType } from "@rurove/desktop-contract/paths";
import { dialogue, type ExampleMeeting } from "./example-meeting";
import { FOLDERS } from "./folders";
import { exampleTimes } from "./times";

/** Decision; task (person, due); something else that came up. */
const MEETINGS: [string, string, string, string, string][] = [
  ["工具は作業台ごとに置く", "置き場の写真を貼る", "田中", "今週中", "棚を10cm下げてほしい"],
  ["検査は2人で行う", "当番表を作る", "ラン", "金曜", "夜勤の人数は足りるか"],
  ["部品箱を色で分ける", "色見本を配る", "田中", "明日", "赤と茶が見分けにくい"],
  ["朝の点検は5分以内", "点検表を1枚にまとめる", "佐藤", "来週", "点検表は両面1枚に収める"],
  ["台車を2台増やす", "見積もりを取る", "田中", "月末", "通路の写真を撮った"],
  ["梱包材を紙に替える", "強度を試す", "ラン", "来週", "箱の印刷を大きくしてほしい"],
  ["不良品の置き場を分ける", "札を作る", "田中", "今週中", "返品の締め日はいつか"],
  ["段取り替えは昼休み前に行う", "手順を撮影する", "ラン", "木曜", "予備の金型が1つしかない"],
  ["作業メモは日本語とベトナム語で書く", "訳を確かめる", "ラン", "金曜", "文字は12ポイント以上"],
  ["床の表示を貼り直す", "業者に連絡する", "佐藤", "明日", "連休明けに実施"],
  ["検査機の校正を月初に行う", "予定を入れる", "田中", "月初", "記録を画面でも見たい"],
  ["手袋を在庫に加える", "必要数を数える", "ラン", "水曜", "サイズは何種類か"],
  ["休憩所に掲示板を置く", "場所を決める", "佐藤", "来週", "通路がせまくなる"],
  ["月1回、全員で片付ける", "日程を決める", "田中", "今月中", "使った時間を記録する"],
];

/** The kinds of the third item in turn. */
const OTHER_TYPES: ItemType[] = ["change_request", "open_question", "risk", "requirement", "other"];

/** A weekly meeting with a long history, which fills lists, pages and the calendar. */
export function seedImprovementMeetings(
  add: (meeting: Omit<ExampleMeeting, "org_id" | "created_by">) => unknown,
): void {
  const { tuesday } = exampleTimes("Asia/Tokyo");
  MEETINGS.forEach(([decision, task, person, due, other], index) => {
    add({
      number: 16 + index,
      title: `製造ライン改善 第${index + 1}回`,
      project_id: FOLDERS.factory,
      created_at: tuesday(MEETINGS.length - index, "09:30"),
      minutes: 30,
      lines: dialogue(
        `1 ${decision}、でよいですか。`,
        "2 はい、そう決めましょう。",
        `1 ${task}件は、${person}さんにお願いします。`,
        `3 ${other}、という話も出ています。`,
      ),
      speakers: ["佐藤 美咲", "田中 由美", "グエン・ティ・ラン"],
      versions: [
        {
          status: "approved",
          items: [
            { type: "decision", title: decision, person: "田中", lines: [1, 2] },
            { type: "task", title: task, person, due, lines: [3] },
            {
              type: OTHER_TYPES[index % OTHER_TYPES.length] ?? "other",
              title: other,
              person: "ラン",
              lines: [4],
            },
          ],
        },
      ],
    });
  });
}
