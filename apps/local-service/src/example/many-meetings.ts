import type { Service } from "../service";
import { DAY, HOUR, iso } from "../store/clock";
import { exampleUserId, KOMOREBI } from "./accounts";
import { addExampleMeeting, dialogue } from "./example-meeting";
import { FOLDERS } from "./folders";

/** Far above the numbers of the other example meetings. */
const FIRST_NUMBER = 1_000;

const TOPICS = ["進捗確認", "品質会議", "受注の確認", "仕入れの相談", "月次報告", "改善提案", "出荷の調整"];
const PLACES = [FOLDERS.portal, FOLDERS.factory, FOLDERS.sales, FOLDERS.private];

/** Years of meetings, for measuring and for lists that must not slow down. */
export function addManyMeetings(service: Service, count: number): void {
  const numbers = Array.from({ length: count }, (_, index) => index);
  for (const index of numbers) {
    const topic = TOPICS[index % TOPICS.length];
    addExampleMeeting(service, {
      number: FIRST_NUMBER + index,
      title: `${topic} ${count - index}`,
      org_id: KOMOREBI,
      project_id: PLACES[index % PLACES.length] ?? FOLDERS.portal,
      created_by: exampleUserId("misaki.sato"),
      created_at: iso(Date.now() - 2 * DAY - index * 8 * HOUR),
      minutes: 20 + (index % 50),
      lines: dialogue(`${topic}を始めます。`, "先週から変わりありません。", "では、このまま進めましょう。"),
      versions: [
        {
          status: index % 9 === 0 ? "draft" : "approved",
          items: [{ type: "decision", title: `${topic}はこのまま進める`, person: "佐藤", lines: [3] }],
        },
      ],
    });
  }
}
