import { minutesProfiles } from "@rurove/api-client/minutes-profiles";
import type { Locale } from "@rurove/desktop-contract/paths";
import type { Preset } from "../../store/records/templates";
import { PRESET_OUTLINES } from "./preset-outlines";

/** The presets as members read them who choose one in another language. Minutes are made from the outlines. */
const WORDS = {
  en: {
    name: "Meeting name",
    facts: ["Date and time", "Place", "Participants", "Absent"],
    point: "What was said about it",
    next: ["Next meeting", "Date and time", "Agenda"],
    own: {
      standard: [],
      recurring_progress: [
        "Progress since last time",
        "Items from last time that came up",
        "Against the plan",
      ],
      sales_meeting: [
        "Deal overview",
        "Customer’s needs",
        "Proposal",
        "Response and concerns",
        "Budget",
        "Timing",
      ],
      decision_approval: ["Approval", "Question to decide", "Options compared", "Criteria"],
    },
  },
  vi: {
    name: "Tên cuộc họp",
    facts: ["Thời gian", "Địa điểm", "Người tham dự", "Vắng mặt"],
    point: "Nội dung đã trao đổi",
    next: ["Cuộc họp tiếp theo", "Thời gian", "Chương trình"],
    own: {
      standard: [],
      recurring_progress: ["Tiến độ từ lần trước", "Việc của lần trước được nhắc tới", "So với kế hoạch"],
      sales_meeting: [
        "Tổng quan thương vụ",
        "Nhu cầu của khách",
        "Đề xuất",
        "Phản hồi và lo ngại",
        "Ngân sách",
        "Thời điểm",
      ],
      decision_approval: ["Phê duyệt", "Vấn đề cần quyết định", "Các phương án", "Tiêu chí"],
    },
  },
} as const;

const section = ([title, ...lines]: readonly string[]): string =>
  title ? [`## ${title}`, ...lines.map((line) => `- ${line}`)].join("\n") : "";

export function previewOf(preset: Preset, locale: Locale): string {
  if (locale === "ja") return PRESET_OUTLINES[preset];
  const { name, facts, point, next, own } = WORDS[locale];
  const { information, agenda, types, discussion } = minutesProfiles[locale];
  const { other: _, ...items } = types;
  return [
    `# ${name}`,
    section([information, ...facts]),
    section([agenda, point]),
    section(own[preset]),
    ...Object.values(items).map((title) => section([title, point])),
    section([discussion, point]),
    section(next),
  ]
    .filter(Boolean)
    .join("\n");
}
