import { ITEM_TYPES, type ItemType, type Locale } from "@rurove/desktop-contract/paths";
import type { ItemField } from "./item-fields";

/** The words that minutes of one language are made of. The service writes them, and pages know the parts by them. */
export interface MinutesProfile {
  information: string;
  agenda: string;
  discussion: string;
  types: Readonly<Record<ItemType, string>>;
  fields: Readonly<Record<ItemField | "detail", string>>;
  evidence: string;
  /** Between a label and its value */
  colon: string;
  /** Stands for an empty section. */
  none: string;
  /** Stands for a value that nobody mentioned. */
  notRecorded: string;
}

export const minutesProfiles = {
  ja: {
    information: "会議情報",
    agenda: "本日の議題",
    discussion: "討議内容",
    types: {
      decision: "決定事項",
      change_request: "変更・追加要望",
      task: "タスク",
      open_question: "保留・確認事項",
      risk: "リスク・課題",
      requirement: "要件",
      other: "その他",
    },
    fields: {
      detail: "内容",
      owner_text: "決定者",
      assignee_text: "担当",
      due_text: "期限",
      directed_to_text: "確認先",
    },
    evidence: "根拠",
    colon: "：",
    none: "該当なし",
    notRecorded: "記録なし",
  },
  en: {
    information: "Meeting information",
    agenda: "Agenda",
    discussion: "Discussion",
    types: {
      decision: "Decisions",
      change_request: "Change requests",
      task: "Tasks",
      open_question: "Open questions",
      risk: "Risks and issues",
      requirement: "Requirements",
      other: "Other",
    },
    fields: {
      detail: "Details",
      owner_text: "Decided by",
      assignee_text: "Assignee",
      due_text: "Due",
      directed_to_text: "Directed to",
    },
    evidence: "Evidence",
    colon: ": ",
    none: "None",
    notRecorded: "Not recorded",
  },
  vi: {
    information: "Thông tin cuộc họp",
    agenda: "Chương trình",
    discussion: "Nội dung thảo luận",
    types: {
      decision: "Quyết định",
      change_request: "Yêu cầu thay đổi",
      task: "Công việc",
      open_question: "Vấn đề cần xác nhận",
      risk: "Rủi ro và vấn đề",
      requirement: "Yêu cầu",
      other: "Khác",
    },
    fields: {
      detail: "Nội dung",
      owner_text: "Người quyết định",
      assignee_text: "Người phụ trách",
      due_text: "Thời hạn",
      directed_to_text: "Người cần hỏi",
    },
    evidence: "Căn cứ",
    colon: ": ",
    none: "Không có",
    notRecorded: "Không ghi nhận",
  },
} as const satisfies Record<Locale, MinutesProfile>;

/** Minutes in a language without words of its own carry English ones. */
export const profileOfLanguage = (language: string): MinutesProfile =>
  minutesProfiles[language as keyof typeof minutesProfiles] ?? minutesProfiles.en;

/** Titles that older minutes still carry. */
const OLDER_TITLES: Readonly<Record<string, ItemType>> = {
  変更要求: "change_request",
  未確認事項: "open_question",
  リスク: "risk",
};

export type SectionMeaning = "information" | "agenda" | "discussion" | ItemType;

export const titlesOf = ({ information, agenda, discussion, types }: MinutesProfile) =>
  ({ information, agenda, discussion, ...types }) satisfies Record<SectionMeaning, string>;

const MEANINGS: ReadonlyMap<string, SectionMeaning> = new Map([
  ...(Object.entries(OLDER_TITLES) as [string, SectionMeaning][]),
  ...Object.values<MinutesProfile>(minutesProfiles).flatMap((profile) =>
    (Object.entries(titlesOf(profile)) as [SectionMeaning, string][]).map(
      ([meaning, title]): [string, SectionMeaning] => [title, meaning],
    ),
  ),
]);

/** What a section is for, in whichever language its title is written; null for one of the template's own. */
export const sectionMeaning = (title: string): SectionMeaning | null => MEANINGS.get(title.trim()) ?? null;

export const isItemType = (value: unknown): value is ItemType => ITEM_TYPES.includes(value as ItemType);
