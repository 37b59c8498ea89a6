import { ITEM_TYPES, type ItemType } from "@rurove/desktop-contract/paths";

export { ITEM_TYPES, type ItemType };

export type ItemField = "detail" | "owner_text" | "assignee_text" | "due_text" | "directed_to_text";
export const ITEM_FIELDS: ItemField[] = [
  "detail",
  "owner_text",
  "assignee_text",
  "due_text",
  "directed_to_text",
];

export interface Vocabulary {
  locale: "ja" | "en" | "vi";
  minutes: string;
  information: string;
  agenda: string;
  discussion: string;
  sections: Record<ItemType, string>;
  fields: Record<ItemField, string>;
  evidence: string;
  /** Stands for an empty section. */
  none: string;
  /** Stands for a value that nobody mentioned. */
  notRecorded: string;
  /** A speaker whom nobody has named yet. */
  speaker: (number: number) => string;
  unknownSpeaker: string;
  quote: (text: string) => string;
  listSeparator: string;
}

const ja: Vocabulary = {
  locale: "ja",
  minutes: "議事録",
  information: "会議情報",
  agenda: "本日の議題",
  discussion: "討議内容",
  sections: {
    decision: "決定事項",
    requirement: "要件",
    change_request: "変更・追加要望",
    task: "タスク",
    open_question: "保留・確認事項",
    risk: "リスク・課題",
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
  none: "該当なし",
  notRecorded: "記録なし",
  speaker: (number) => `話者 ${number}`,
  unknownSpeaker: "話者不明",
  quote: (text) => `「${text}」`,
  listSeparator: "、",
};

const en: Vocabulary = {
  locale: "en",
  minutes: "Minutes",
  information: "Meeting information",
  agenda: "Agenda",
  discussion: "Discussion",
  sections: {
    decision: "Decisions",
    requirement: "Requirements",
    change_request: "Change requests",
    task: "Tasks",
    open_question: "Open questions",
    risk: "Risks and issues",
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
  none: "None",
  notRecorded: "Not recorded",
  speaker: (number) => `Speaker ${number}`,
  unknownSpeaker: "Unknown speaker",
  quote: (text) => ` “${text}”`,
  listSeparator: ", ",
};

const vi: Vocabulary = {
  locale: "vi",
  minutes: "Biên bản",
  information: "Thông tin cuộc họp",
  agenda: "Chương trình",
  discussion: "Nội dung thảo luận",
  sections: {
    decision: "Quyết định",
    requirement: "Yêu cầu",
    change_request: "Yêu cầu thay đổi",
    task: "Công việc",
    open_question: "Vấn đề cần xác nhận",
    risk: "Rủi ro và vấn đề",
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
  none: "Không có",
  notRecorded: "Không ghi nhận",
  speaker: (number) => `Người nói ${number}`,
  unknownSpeaker: "Người nói không rõ",
  quote: (text) => ` “${text}”`,
  listSeparator: ", ",
};

const VOCABULARIES = [ja, en, vi];

/** Titles that older templates and minutes still carry. */
const OLDER_SECTION_TITLES: Record<string, ItemType> = {
  変更要求: "change_request",
  未確認事項: "open_question",
  リスク: "risk",
};

/** Minutes in a language without texts of its own carry English titles. */
export const vocabularyOf = (language: string): Vocabulary =>
  VOCABULARIES.find(({ locale }) => locale === language) ?? en;

export type SectionMeaning = "information" | "agenda" | "discussion" | ItemType;

/** What a level-2 title stands for, in whichever language it is written; null = a section of the member's own. */
export const sectionMeaning = (title: string): SectionMeaning | null => {
  const wanted = title.trim();
  for (const vocabulary of VOCABULARIES) {
    for (const meaning of ["information", "agenda", "discussion"] as const) {
      if (vocabulary[meaning] === wanted) return meaning;
    }
    const type = ITEM_TYPES.find((candidate) => vocabulary.sections[candidate] === wanted);
    if (type) return type;
  }
  return OLDER_SECTION_TITLES[wanted] ?? null;
};

export const isItemType = (value: unknown): value is ItemType => ITEM_TYPES.includes(value as ItemType);
