import type { Service } from "../service";
import { addDays, DAY, dayIn, iso } from "../store/clock";
import { exampleMemberId, KOMOREBI, LARKFIELD, NANG_MAI } from "./accounts";
import { exampleItem } from "./example-item";

interface Entry {
  from: [meeting: number, version: number, title: string];
  /** In days from today. */
  due?: number;
  memo?: string;
  done?: true;
}

/** One entry for each part of the list; the first was saved from minutes that have been revised since. */
const ENTRIES: Entry[] = [
  { from: [1, 1, "請求書を何年分まで出すか"], due: -3, memo: "経理の山本さんに電話" },
  { from: [1, 2, "説明文の案を作る"], due: 0, memo: "文言はデザイン担当と相談" },
  { from: [1, 2, "データ移行のリハーサルをする"], due: 3 },
  { from: [13, 1, "避難訓練の案内を出す"], due: 20 },
  { from: [12, 1, "来期の目標は継続率"] },
  { from: [1, 2, "販売店へ公開の案内を送る"], done: true },
  { from: [1, 2, "通知メールの不具合を直す"], due: -1, done: true },
];

const STUDIO_ENTRIES: Entry[] = [
  { from: [41, 1, "Fix the contact form"], due: 0, memo: "Ask Tom for the old form's address first" },
  { from: [41, 1, "Two photos missing"], due: -2 },
  { from: [41, 1, "Enquiries lost at the old address"] },
  { from: [41, 1, "Review the homepage on Thursday"], done: true },
];

const VIETNAMESE_ENTRIES: Entry[] = [
  { from: [51, 1, "Soạn lại phần giải thích"], due: 0, memo: "Hỏi ý kiến bộ phận thiết kế" },
  { from: [51, 1, "Cho tải hóa đơn của bao nhiêu năm?"], due: -2 },
  { from: [51, 1, "Chuyển dữ liệu không xong trong đêm"] },
  { from: [51, 1, "Phát hành vào mùng 1 tháng sau"], done: true },
];

export function seedSavedItems(service: Service): void {
  seedList(service, exampleMemberId(KOMOREBI, "misaki.sato"), dayIn("Asia/Tokyo"), ENTRIES);
  seedList(service, exampleMemberId(LARKFIELD, "emma.clarke"), dayIn("Europe/London"), STUDIO_ENTRIES);
  seedList(service, exampleMemberId(NANG_MAI, "thao.le"), dayIn("Asia/Ho_Chi_Minh"), VIETNAMESE_ENTRIES);
}

function seedList({ store }: Service, member_id: string, today: string, entries: Entry[]): void {
  entries.forEach(({ from, due, memo, done }, index) => {
    const { minutes, item } = exampleItem(store, ...from);
    store.savedItems.put({
      id: `${member_id}.${item.id}`,
      member_id,
      item_id: item.id,
      minutes_id: minutes.id,
      saved_at: iso(Date.now() - (index + 1) * (DAY / 12)),
      memo: memo ?? null,
      due_on: due === undefined ? null : addDays(today, due),
      done_at: done ? iso(Date.now() - index * (DAY / 48)) : null,
    });
  });
}
