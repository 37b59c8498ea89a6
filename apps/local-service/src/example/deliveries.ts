import type { ConnectorProvider } from "@rurove/desktop-contract/connectors";
import { newDelivery } from "../outside/new-delivery";
import { arrive } from "../outside/send-off";
import { fileContent, issueContent } from "../outside/sent-content";
import { found } from "../server/refusal";
import type { Service } from "../service";
import { iso, MINUTE } from "../store/clock";
import { exampleId } from "../store/ids";
import type { FileContent, SendState } from "../store/records/deliveries";
import { exampleBindingId } from "./connectors";
import { exampleItem } from "./example-item";

interface Sent {
  by: "misaki.sato" | "kenta.suzuki";
  provider: ConnectorProvider;
  /** Title of an item, or the file that went out. */
  what: string;
  target: [id: string, label: string];
  /** How each attempt ended, the present state last. */
  outcomes: SendState[];
  issue?: string;
  reason?: string;
}

const PORTAL: Sent["target"] = ["KMR", "マイページ刷新"];
const MATERIALS: Sent["target"] = ["1kaigi-shiryou", "会議資料"];
const toBacklog = (by: Sent["by"], what: string, outcome: SendState, issue?: string): Sent => ({
  by,
  provider: "backlog",
  what,
  target: PORTAL,
  outcomes: [outcome],
  issue,
});

/** What became of the regular meeting, newest first. */
const REGULAR_MEETING: Sent[] = [
  {
    by: "kenta.suzuki",
    provider: "slack",
    what: "minutes",
    target: ["C0MYPAGE2", "マイページ刷新"],
    outcomes: ["sent"],
  },
  {
    by: "kenta.suzuki",
    provider: "google_drive",
    what: "transcript",
    target: MATERIALS,
    outcomes: ["sent"],
  },
  toBacklog("misaki.sato", "通知メールの不具合を直す", "sent", "KMR-41"),
  toBacklog("misaki.sato", "説明文の案を作る", "sent", "KMR-42"),
  toBacklog("misaki.sato", "データ移行のリハーサルをする", "failed"),
  toBacklog("misaki.sato", "販売店へ公開の案内を送る", "unknown"),
  toBacklog("misaki.sato", "次回は来週の同じ時間", "skipped"),
  {
    by: "misaki.sato",
    provider: "google_drive",
    what: "minutes",
    target: ["1gijiroku", "議事録"],
    outcomes: ["failed", "failed", "sent"],
  },
  {
    by: "misaki.sato",
    provider: "google_drive",
    what: "audio",
    target: MATERIALS,
    outcomes: ["failed"],
    reason: "destination_full",
  },
  toBacklog("kenta.suzuki", "結合テストの完了条件", "sent", "KMR-31"),
  toBacklog("kenta.suzuki", "公開日は来月1日", "sent", "KMR-32"),
  toBacklog("kenta.suzuki", "3言語を同時に公開", "sent", "KMR-33"),
  toBacklog("kenta.suzuki", "ログイン画面の説明文を短くする", "sent", "KMR-34"),
];

const FILES: Record<string, Pick<FileContent, "kind" | "file_name" | "format">> = {
  minutes: {
    kind: "minutes",
    file_name: "議事録_マイページ刷新プロジェクト 第8回 定例会_v2.docx",
    format: "docx",
  },
  transcript: {
    kind: "transcript",
    file_name: "文字起こし_マイページ刷新プロジェクト 第8回 定例会_v2.txt",
    format: null,
  },
  audio: {
    kind: "audio",
    file_name: "recording-1_マイページ刷新プロジェクト 第8回 定例会_v2.ogg",
    format: null,
  },
};

export function seedDeliveries({ store }: Service): void {
  const add = (number: number, meeting: number, version: number, sent: Sent, at: number) => {
    const { by, provider, what, target, outcomes, reason = "access_changed" } = sent;
    const state = outcomes.at(-1) ?? "sent";
    const file = FILES[what];
    const issue = () => {
      const { item, minutes } = exampleItem(store, meeting, version, what);
      const config = {
        project_id: target[0],
        project_label: target[1],
        issue_type_id: "11",
        priority_id: "3",
      };
      return issueContent(item, minutes, { config, due_date: null });
    };
    const binding = found(store.bindings.get(exampleBindingId(by, provider)));
    const minutes = found(
      store.minutes.find(
        (row) => row.session_id === exampleId("meeting", meeting) && row.version === version,
      ),
    );
    const recording = store.recordings.find(({ session_id }) => session_id === minutes.session_id);
    const delivery = newDelivery(minutes, binding, {
      id: exampleId("delivery", number),
      content: file
        ? fileContent(minutes, {
            ...file,
            ...(provider === "slack" && { file_name: null, format: null }),
            ...(file.kind === "audio" && { recording_id: recording?.id }),
          })
        : issue(),
      target_id: target[0],
      target_label: target[1],
      state,
      reason: state === "failed" ? reason : null,
      can_retry: state === "failed",
      external_id: sent.issue ?? null,
      created_at: iso(at),
      idempotency_key: exampleId("delivery", 0x1000 + number),
      receipts: outcomes.map((result, index) => ({
        id: exampleId("delivery", 0x2000 + number * 8 + index),
        result,
        at: iso(at + (index + 1) * 2 * MINUTE),
        detail: result === "failed" ? reason : "",
      })),
    });
    if (state === "sent") arrive(store, delivery);
    store.deliveries.put(delivery);
  };

  // In the two hours after the approval
  const approved = Date.parse(exampleItem(store, 1, 2, "公開日は来月1日").minutes.approved_at ?? "");
  for (const [index, sent] of REGULAR_MEETING.entries())
    add(index + 1, 1, 2, sent, approved + (REGULAR_MEETING.length - index) * 9 * MINUTE);
  const quarter = toBacklog("misaki.sato", "来期の目標は継続率", "failed");
  add(REGULAR_MEETING.length + 1, 12, 1, quarter, Date.now() - 26 * 60 * MINUTE);
}
