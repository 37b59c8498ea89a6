import type { ItemType, Locale } from "@rurove/desktop-contract/paths";
import { type DraftItem, draftItems } from "./draft-items";
import { findLines } from "./find-lines";
import type { SpokenLine } from "./spoken-line";
import { type Vocabulary, vocabularyOf } from "./vocabulary";

export type AssistantPreset =
  | "so_far"
  | "last_10_minutes"
  | "closing_check"
  | "open_points"
  | "three_lines"
  | "follow_up_mail"
  | "todo_by_owner"
  | "next_agenda";

export interface Question {
  preset: AssistantPreset | null;
  text: string;
  /** What was asked just before; a short question may only make sense with it. */
  earlier: string[];
  language: Locale;
}

export interface Answer {
  blocks: { kind: "text" | "draft" | "general"; text: string }[];
  /** Cited as `[1]`, `[2]` … in this order. */
  sources: SpokenLine[];
  not_found: boolean;
}

const TEN_MINUTES_MS = 10 * 60_000;

const TEXTS = {
  ja: {
    said: (speaker: string, quote: string) => `${speaker}が「${quote}」と話しています。`,
    greeting: "お疲れさまです。\n本日の会議の内容をお送りします。",
    closing: "ご確認のほど、よろしくお願いいたします。",
    nobody: "担当未定",
  },
  en: {
    said: (speaker: string, quote: string) => `${speaker} said: “${quote}”`,
    greeting: "Hello everyone,\n\nHere is what we agreed today.",
    closing: "Please let me know if anything is missing.",
    nobody: "Nobody yet",
  },
  vi: {
    said: (speaker: string, quote: string) => `${speaker} nói: “${quote}”`,
    greeting: "Chào mọi người,\n\nDưới đây là nội dung cuộc họp hôm nay.",
    closing: "Vui lòng phản hồi nếu còn thiếu nội dung nào.",
    nobody: "Chưa có người phụ trách",
  },
};

/** Which kinds of items a starter question is about, and how many of them. */
const SELECTIONS: Record<Exclude<AssistantPreset, "todo_by_owner">, { types: ItemType[]; most: number }> = {
  so_far: { types: ["decision", "task", "open_question"], most: 12 },
  last_10_minutes: { types: ["decision", "task", "open_question", "risk", "change_request"], most: 12 },
  closing_check: { types: ["task", "open_question"], most: 12 },
  open_points: { types: ["open_question", "risk"], most: 12 },
  three_lines: { types: ["decision", "task", "open_question"], most: 1 },
  follow_up_mail: { types: ["decision", "task"], most: 12 },
  next_agenda: { types: ["open_question", "risk", "task"], most: 12 },
};

/** Numbers the sources in the order in which they are cited. */
const createCitations = () => {
  const sources: SpokenLine[] = [];
  return {
    sources,
    cite: (lines: SpokenLine[]): string =>
      lines
        .map((line) => {
          if (!sources.includes(line)) sources.push(line);
          return `[${sources.indexOf(line) + 1}]`;
        })
        .join(""),
  };
};

const who = ({ assignee_text, due_text }: DraftItem, { listSeparator }: Vocabulary): string => {
  const facts = [assignee_text, due_text].filter(Boolean).join(listSeparator);
  return facts && ` (${facts})`;
};

const answerPreset = (
  preset: AssistantPreset,
  lines: SpokenLine[],
  language: Question["language"],
): Answer => {
  const words = vocabularyOf(language);
  const texts = TEXTS[language];
  const { sources, cite } = createCitations();
  const latest = lines.at(-1)?.startMs ?? 0;
  const heard =
    preset === "last_10_minutes"
      ? lines.filter(({ startMs }) => (startMs ?? 0) >= latest - TEN_MINUTES_MS)
      : lines;
  const items = draftItems(heard);

  if (preset === "todo_by_owner") {
    const tasks = items.filter(({ type }) => type === "task");
    const owners = [...new Set(tasks.map(({ assignee_text }) => assignee_text ?? texts.nobody))];
    const text = owners
      .map((owner) => {
        const own = tasks.filter(({ assignee_text }) => (assignee_text ?? texts.nobody) === owner);
        return [`**${owner}**`, ...own.map((task) => `- ${task.title}${cite(task.evidence)}`)].join("\n");
      })
      .join("\n\n");
    return { blocks: text ? [{ kind: "text", text }] : [], sources, not_found: !text };
  }

  const { types, most } = SELECTIONS[preset];
  const isMail = preset === "follow_up_mail";
  const parts = types.flatMap((type) => {
    const own = items.filter((item) => item.type === type).slice(0, most);
    if (own.length === 0) return [];
    // A mail goes to people who can't open the sources.
    const rows = own.map((item) => `- ${item.title}${who(item, words)}${isMail ? "" : cite(item.evidence)}`);
    return most === 1
      ? rows
      : [[isMail ? `■ ${words.types[type]}` : `**${words.types[type]}**`, ...rows].join("\n")];
  });
  if (parts.length === 0) return { blocks: [], sources, not_found: true };
  const text = parts.join(most === 1 ? "\n" : "\n\n");
  return {
    blocks: [
      isMail
        ? { kind: "draft", text: [texts.greeting, text, texts.closing].join("\n\n") }
        : { kind: "text", text },
    ],
    sources,
    not_found: false,
  };
};

/** Answers from what was said and from nothing else. */
export const answerQuestion = (
  { preset, text, earlier, language }: Question,
  lines: SpokenLine[],
): Answer => {
  if (preset) return answerPreset(preset, lines, language);
  const direct = findLines(text, lines, 2);
  const found = direct.length > 0 ? direct : findLines([text, ...earlier].join(" "), lines, 2);
  const { sources, cite } = createCitations();
  const said = found.map((line) => TEXTS[language].said(line.speaker, line.quote) + cite([line]));
  return {
    blocks: said.length > 0 ? [{ kind: "text", text: said.join("\n") }] : [],
    sources,
    not_found: said.length === 0,
  };
};
