import type { ItemType } from "@rurove/desktop-contract/paths";
import type { MeetingFacts } from "./draft-outline";
import { discussionOf } from "./draft-outline";
import { type MinutesItem, WRITTEN_FIELDS, type WrittenField } from "./minutes-item";
import type { SpokenLine } from "./spoken-line";
import { stretchesOf } from "./stretches";
import type { StructuredBlock, StructuredMinutes } from "./structured-minutes";
import type { TemplateLayout } from "./template-layout";
import type { Vocabulary } from "./vocabulary";

type RepeatGroup = Extract<TemplateLayout["sections"][number]["blocks"][number], { kind: "repeat_group" }>;

/** Which items a section is meant for, told by its title. */
const SECTION_TYPES: [ItemType, RegExp][] = [
  ["decision", /決定|決まった|合意|decision|quyết định/iu],
  ["task", /タスク|やること|対応|宿題|アクション|todo|task|action|công việc/iu],
  ["open_question", /保留|確認|質問|未決|question|câu hỏi/iu],
  ["risk", /リスク|課題|懸念|risk|issue|rủi ro/iu],
  ["requirement", /要件|条件|requirement/iu],
  ["change_request", /要望|変更|change|thay đổi/iu],
];

/** What a column for the field is called. The first that fits counts. */
const COLUMN_NAMES: Record<WrittenField, RegExp> = {
  due_text: /期限|期日|いつ|due|when|thời hạn/iu,
  assignee_text: /担当|誰|assignee|who|phụ trách/iu,
  directed_to_text: /確認先|相手|directed/iu,
  owner_text: /決定者|発言|会社|owner|by/iu,
  detail: /内容|詳細|対応|備考|関心|detail|note|nội dung/iu,
};
const NAMED_FIELDS = Object.keys(COLUMN_NAMES) as WrittenField[];

/** Every column gets a field of its own; the first without a name of its own shows the titles. */
const columnsOf = (labels: string[]) => {
  const free = new Set<"title" | WrittenField>([
    "title",
    "detail",
    "assignee_text",
    "due_text",
    ...WRITTEN_FIELDS,
  ]);
  const take = (wanted: WrittenField | undefined) => {
    const field = wanted && free.has(wanted) ? wanted : ([...free][0] ?? "detail");
    free.delete(field);
    return field;
  };
  return labels.map((label) => ({
    label,
    field: take(NAMED_FIELDS.find((field) => COLUMN_NAMES[field].test(label))),
  }));
};

/** Deals the items out: to the section whose title asks for their kind, else to the first one. */
const dealItems = (layout: TemplateLayout, items: MinutesItem[]): MinutesItem[][] => {
  const wanted = layout.sections.map(
    ({ title }) => SECTION_TYPES.find(([, pattern]) => pattern.test(title))?.[0],
  );
  const open = Math.max(wanted.indexOf(undefined), 0);
  const home = ({ type }: MinutesItem) => (wanted.includes(type) ? wanted.indexOf(type) : open);
  return layout.sections.map((_, index) => items.filter((item) => home(item) === index));
};

const itemBlocks = (
  items: MinutesItem[],
  layout: "bullets" | "table",
  columns: string[],
): StructuredBlock[] =>
  layout === "table"
    ? [{ kind: "table", columns: columnsOf(columns), rows: items.map((item) => item.document_key) }]
    : items.map((item) => ({ kind: "item", document_key: item.document_key }));

export interface LayoutSource {
  facts: MeetingFacts;
  lines: SpokenLine[];
  items: MinutesItem[];
  detailed: boolean;
  words: Vocabulary;
}

/** The template's blocks, filled with the items and, where bullets are asked for, with what was discussed. */
export const draftLayout = (
  layout: TemplateLayout,
  { facts, lines, items, detailed, words }: LayoutSource,
): StructuredMinutes => {
  const stretches = stretchesOf(lines);
  const dealt = dealItems(layout, items);

  const groups = (block: RepeatGroup, own: MinutesItem[], key: string) => {
    const headingOf = (item: MinutesItem): string =>
      block.heading_role === "party"
        ? (item.assignee_text ?? item.owner_text ?? words.notRecorded)
        : (stretches.find((stretch) => stretch.lines.some(({ id }) => id === item.evidence_segment_ids[0]))
            ?.topic ?? words.notRecorded);
    const headings = [...new Set(own.map(headingOf))];
    return headings.map((title, index): StructuredBlock => {
      const inGroup = own.filter((item) => headingOf(item) === title);
      return {
        kind: "group",
        key: `${key}-${index + 1}`,
        title,
        blocks: itemBlocks(inGroup, block.layout, block.columns),
      };
    });
  };

  return {
    title: facts.title,
    metadata: layout.metadata.map(({ label, kind }) => ({
      label,
      value: {
        date_time: facts.date,
        meeting_name: facts.title,
        participants: facts.participants.join(words.listSeparator) || words.notRecorded,
        custom: words.notRecorded,
      }[kind],
    })),
    sections: layout.sections.map(({ title, blocks }, index) => {
      // The first block that can hold items takes all of the section's; further ones tell what was discussed.
      const holder = Math.max(
        blocks.findIndex((block) => block.kind !== "bullets"),
        0,
      );
      return {
        key: `s${index + 1}`,
        title,
        blocks: blocks.flatMap((block, at): StructuredBlock[] => {
          const own = at === holder ? (dealt[index] ?? []) : [];
          if (block.kind === "table") return itemBlocks(own, "table", block.columns);
          if (block.kind === "repeat_group") return groups(block, own, `s${index + 1}g${at + 1}`);
          if (own.length > 0) return itemBlocks(own, "bullets", []);
          const said = stretches.flatMap((stretch) => discussionOf(stretch, detailed));
          return [{ kind: "text", content: said.join("\n") || words.none }];
        }),
      };
    }),
  };
};
