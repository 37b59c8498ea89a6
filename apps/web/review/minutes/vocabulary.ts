import type { ItemType } from "@rurove/desktop-contract/paths";

/** In the order in which minutes list them. */
export const itemTypes = [
  "decision",
  "change_request",
  "task",
  "open_question",
  "risk",
  "requirement",
  "other",
] as const satisfies readonly ItemType[];

export const ITEM_FIELDS = ["owner_text", "assignee_text", "due_text", "directed_to_text"] as const;
export type ItemField = (typeof ITEM_FIELDS)[number];

/** The words that minutes of one language are made of. */
export interface MinutesProfile {
  information: string;
  agenda: string;
  discussion: string;
  types: Readonly<Record<ItemType, string>>;
  fields: Readonly<Record<ItemField | "detail", string>>;
  evidence: string;
  /** Stand where nothing was said. */
  absent: readonly string[];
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
    absent: ["該当なし", "記録なし"],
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
    absent: ["None", "Not recorded"],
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
    absent: ["Không có", "Không ghi nhận"],
  },
} as const satisfies Record<string, MinutesProfile>;

const PROFILES: readonly MinutesProfile[] = Object.values(minutesProfiles);

/** Titles that older minutes still carry. */
const OLDER_TITLES: Readonly<Record<string, ItemType>> = {
  変更要求: "change_request",
  未確認事項: "open_question",
  リスク: "risk",
};

export type SectionMeaning = "information" | "agenda" | "discussion" | ItemType;

const titlesOf = ({ information, agenda, discussion, types }: MinutesProfile) =>
  ({ information, agenda, discussion, ...types }) satisfies Record<SectionMeaning, string>;

const MEANINGS: ReadonlyMap<string, SectionMeaning> = new Map([
  ...(Object.entries(OLDER_TITLES) as [string, SectionMeaning][]),
  ...PROFILES.flatMap((profile) =>
    (Object.entries(titlesOf(profile)) as [SectionMeaning, string][]).map(
      ([meaning, title]): [string, SectionMeaning] => [title, meaning],
    ),
  ),
]);

/** What a section is for, in whichever language its title is written; null for one of the template's own. */
export const sectionMeaning = (title: string): SectionMeaning | null => MEANINGS.get(title.trim()) ?? null;

export const isItemType = (meaning: SectionMeaning | null): meaning is ItemType =>
  itemTypes.includes(meaning as ItemType);

export const sectionTitles = (text: string): string[] =>
  Array.from(text.matchAll(/^##(?!#)[ \t]*(.*)$/gm), ([, title = ""]) => title.trim());

/** The profile that most of the section titles belong to. */
export function detectMinutesProfile(text: string): MinutesProfile {
  const titles = sectionTitles(text);
  const counts = PROFILES.map((profile) => {
    const own = Object.values<string>(titlesOf(profile));
    return titles.filter((title) => own.includes(title)).length;
  });
  const most = Math.max(...counts);
  const first = counts.indexOf(most);
  const isTied = most === 0 || counts.lastIndexOf(most) !== first;
  return (isTied ? undefined : PROFILES[first]) ?? minutesProfiles.ja;
}

/** Minutes in a language without words of its own carry English ones. */
export const profileOfLanguage = (language: string): MinutesProfile =>
  minutesProfiles[language as keyof typeof minutesProfiles] ?? minutesProfiles.en;

export const itemHeadingOf = (profile: MinutesProfile, type: ItemType): string => profile.types[type];

const ABSENT = new Set(PROFILES.flatMap(({ absent }) => absent));

/** "記録なし", "場所：記録なし" */
export const isAbsent = (words: string): boolean =>
  ABSENT.has(words.trim()) || ABSENT.has(words.replace(/^[^：:]*[：:]/, "").trim());

const EVIDENCE_LABELS = PROFILES.map(({ evidence }) => evidence).join("|");

export const EVIDENCE_LINE = new RegExp(`^\\s*(?:[-*+]\\s+)?(?:${EVIDENCE_LABELS})\\s*[：:]`, "u");
