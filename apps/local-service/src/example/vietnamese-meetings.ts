import type { Service } from "../service";
import { JAPANESE_SCRIPT } from "../speech/speech-script";
import { exampleUserId, NANG_MAI } from "./accounts";
import { addExampleMeeting, type ExampleItem, type ExampleMeeting } from "./example-meeting";
import { FOLDERS } from "./folders";
import { exampleTimes } from "./times";

const REGULAR_MEETING_ITEMS: ExampleItem[] = [
  { type: "decision", title: "Phát hành vào mùng 1 tháng sau", person: "Thảo", lines: [8, 9] },
  { type: "decision", title: "Ra mắt cả ba ngôn ngữ cùng ngày", person: "Thảo", lines: [21, 22] },
  { type: "task", title: "Soạn lại phần giải thích", person: "Hà", due: "thứ Sáu", lines: [12] },
  { type: "open_question", title: "Cho tải hóa đơn của bao nhiêu năm?", to: "kế toán", lines: [15, 16] },
  { type: "risk", title: "Chuyển dữ liệu không xong trong đêm", person: "Minh", lines: [17] },
];

/** The Vietnamese organisation. */
export function seedVietnameseMeetings(service: Service): void {
  const { ago, on } = exampleTimes("Asia/Ho_Chi_Minh");
  const thao = exampleUserId("thao.le");
  const minh = exampleUserId("minh.tran");
  const lines = JAPANESE_SCRIPT.map(({ speaker, text, translations, at }) => ({
    speaker,
    text: translations.vi ?? text,
    at,
  }));
  const add = (meeting: Omit<ExampleMeeting, "org_id" | "project_id">) =>
    addExampleMeeting(service, {
      org_id: NANG_MAI,
      project_id: FOLDERS.shop,
      speakers: ["Lê Thu Thảo", "Trần Quang Minh", "Phạm Hoàng Nam", "Vũ Ngọc Hà"],
      ...meeting,
    });

  add({
    number: 51,
    title: "Họp định kỳ lần thứ 8",
    created_by: thao,
    created_at: on(1, "10:00"),
    minutes: 32,
    lines,
    versions: [{ status: "approved", items: REGULAR_MEETING_ITEMS }],
  });
  add({
    number: 52,
    title: "Kiểm tra trước khi phát hành",
    created_by: minh,
    created_at: ago(120),
    minutes: 25,
    lines: lines.slice(1, 9),
    versions: [
      {
        status: "draft",
        items: [{ type: "decision", title: "Phát hành vào mùng 1 tháng sau", person: "Thảo", lines: [7, 8] }],
      },
    ],
  });
  add({
    number: 53,
    title: "Bàn giao việc hỗ trợ khách hàng",
    created_by: minh,
    created_at: on(2, "14:00"),
    minutes: 18,
    lines: lines.slice(9, 12),
  });
  add({
    number: 54,
    title: "Phỏng vấn đại lý",
    source: "upload_audio",
    created_by: thao,
    created_at: on(3, "11:30"),
    minutes: 21,
    lines: lines.slice(14, 16),
  });
  add({
    number: 55,
    title: "Kế hoạch chuyển dữ liệu",
    status: "failed",
    created_by: thao,
    created_at: on(5, "09:15"),
    minutes: 40,
    lines: lines.slice(16, 19),
  });
}
