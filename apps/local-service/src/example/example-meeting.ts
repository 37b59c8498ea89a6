import { byItemField } from "@rurove/api-client/item-fields";
import type { ItemType } from "@rurove/desktop-contract/paths";
import { draftLayout } from "../drafting/draft-layout";
import type { MinutesContent } from "../drafting/draft-minutes";
import { draftOutline } from "../drafting/draft-outline";
import { writeItemSections } from "../drafting/item-sections";
import type { MinutesItem } from "../drafting/minutes-item";
import { readTemplate } from "../drafting/read-template";
import { placeItems, structuredMarkdown } from "../drafting/structured-minutes";
import { vocabularyOf } from "../drafting/vocabulary";
import { newMeeting } from "../rules/meetings/new-meeting";
import { meetingDate } from "../rules/minutes/draft-version";
import { generationOf } from "../rules/minutes/review-record";
import { templateContent } from "../rules/templates/template-choice";
import { newSegment } from "../rules/transcript/new-segment";
import { spokenLines } from "../rules/transcript/spoken-lines";
import { transcriptCopy } from "../rules/transcript/transcript-copy";
import type { Service } from "../service";
import { speakingTime } from "../speech/speaking-time";
import { iso, MINUTE } from "../store/clock";
import { exampleId, exampleSegmentId } from "../store/ids";
import type { Meeting, Segment } from "../store/records/meetings";
import type { DraftSettings } from "../store/records/minutes";
import type { TemplateKey } from "../store/records/templates";

export interface ExampleLine {
  speaker: string;
  text: string;
  /** In seconds; without it the line follows the one before. */
  at?: number;
  cut?: boolean;
  /** What was heard before somebody corrected it. */
  misheard?: string;
  translated?: string;
}

export interface ExampleItem {
  type: ItemType;
  title: string;
  detail?: string;
  /** Who does a task, who decided or brought up everything else. */
  person?: string;
  due?: string;
  /** Whom an open question is for. */
  to?: string;
  /** Numbers of the lines that say so, from 1. */
  lines?: number[];
}

export interface ExampleMeeting extends Partial<Meeting> {
  number: number;
  title: string;
  org_id: string;
  project_id: string;
  created_by: string;
  created_at: string;
  /** Absent while it goes on. */
  minutes?: number;
  lines: ExampleLine[];
  /** Names of the speakers in the order of their keys; an empty one stays unnamed. */
  speakers?: string[];
  /** Each version of the minutes, the first one by the AI. */
  versions?: { status: "draft" | "approved"; items: ExampleItem[]; by?: string }[];
  /** A template of the recorder's own, in place of the folder's. */
  drafted_with?: string;
}

/** Two people in turn, unless a line begins with the number of its speaker. */
export const dialogue = (...texts: string[]): ExampleLine[] =>
  texts.map((text, index) => {
    const [, speaker, rest] = /^([1-4]) (.*)$/s.exec(text) ?? [];
    return { speaker: speaker ?? String((index % 2) + 1), text: rest ?? text };
  });

const PAUSE_MS = 600;

function exampleSegments(meeting: number, lines: ExampleLine[]): Segment[] {
  let clock = 2_000;
  return lines.map(({ speaker, text, at, cut = false, misheard, translated }, index) => {
    const start = at === undefined ? clock : at * 1000;
    const next = lines[index + 1]?.at;
    const end = Math.min(
      start + speakingTime(text),
      next === undefined ? Number.POSITIVE_INFINITY : next * 1000,
    );
    clock = end + PAUSE_MS;
    return newSegment({
      id: exampleSegmentId(meeting, index + 1),
      seq: index + 1,
      speaker_key: speaker,
      t_start_ms: start,
      t_end_ms: end,
      text_ja: text,
      text_translated: translated ?? null,
      cut,
      original: misheard ? { text_ja: misheard, text_translated: null } : null,
    });
  });
}

const minutesItem = (item: ExampleItem, id: number, key: number, segments: Segment[]): MinutesItem => {
  const evidence = segments.filter(({ seq }) => item.lines?.includes(seq));
  const isTask = item.type === "task";
  return {
    id: exampleId("item", id),
    type: item.type,
    title: item.title,
    detail: item.detail ?? "",
    ...byItemField(() => null),
    [isTask ? "assignee_text" : "owner_text"]: item.person ?? null,
    due_text: item.due ?? null,
    directed_to_text: item.to ?? null,
    evidence_segment_ids: evidence.map((segment) => segment.id),
    evidence_quotes: Object.fromEntries(evidence.map((segment) => [segment.id, segment.text_ja])),
    document_key: exampleId("item", key),
    source_section: null,
    no_source: evidence.length === 0,
  };
};

/** Stores the meeting with its transcript and every version of its minutes. */
export function addExampleMeeting({ store }: Service, example: ExampleMeeting): Meeting {
  const {
    number,
    minutes: length,
    lines: said,
    speakers = [],
    versions = [],
    drafted_with,
    ...rest
  } = example;
  const ended = length === undefined ? null : iso(Date.parse(example.created_at) + length * MINUTE);
  const begun = newMeeting({
    id: exampleId("meeting", number),
    source: "live",
    status: versions.length > 0 ? "ready" : length === undefined ? "recording" : "stopped",
    ended_at: ended,
    duration_seconds: length === undefined ? null : length * 60,
    ...rest,
  });
  const { transcript, recorder } = begun;
  if (transcript.segments.length === 0) transcript.segments = exampleSegments(number, said);
  transcript.speakers = speakers.flatMap((name, index) =>
    name ? [{ key: String(index + 1), name, number: null, merged_into: null, given: true }] : [],
  );
  if (ended) recorder.seen_at ??= ended;
  const meeting = store.meetings.put(begun);

  const language = store.organisations.get(meeting.org_id)?.locale ?? "ja";
  const words = vocabularyOf(language);
  const lines = spokenLines(transcript, words);
  const facts = {
    title: meeting.title,
    date: meetingDate(store, meeting, language),
    participants: [...new Set(lines.map(({ speaker }) => speaker))],
  };

  const key: TemplateKey = drafted_with
    ? { personal_template_id: drafted_with }
    : (store.folders.get(meeting.project_id)?.default_template ?? { preset: "standard" });
  const settings: DraftSettings = {
    preset: null,
    personal_template_id: null,
    minutes_language: null,
    detail: "standard",
    ...key,
  };
  const template = readTemplate(templateContent(store, settings));
  const write = (items: MinutesItem[]): MinutesContent => {
    const source = { facts, lines, items, words, detailed: false };
    if (template.form === "layout") {
      const structured_content = draftLayout(template.layout, source);
      const body_markdown = structuredMarkdown(structured_content, items, words);
      return { body_markdown, structured_content, items: placeItems(items, structured_content) };
    }
    const spoken = new Map(lines.map((line) => [line.id, line]));
    const body_markdown = writeItemSections(draftOutline(template.sections, source), items, words, spoken);
    return { body_markdown, structured_content: null, items };
  };

  // The AI wrote the first version, and would write the next one the same way.
  if (versions.length > 0) Object.assign(generationOf(store, meeting.id), { runs: 1, settings });
  versions.forEach(({ status, items, by = meeting.created_by }, index) => {
    const version = index + 1;
    const written = items.map((item, place) =>
      minutesItem(
        item,
        (number << 16) + (version << 8) + place + 1,
        (number << 16) + place + 1,
        transcript.segments,
      ),
    );
    const saved = iso(Date.parse(ended ?? meeting.created_at) + (10 + index * 45) * MINUTE);
    store.minutes.put({
      id: exampleId("minutes", (number << 8) + version),
      session_id: meeting.id,
      version,
      status,
      source: index === 0 ? "ai" : "user",
      revision: 1,
      language,
      title: meeting.title,
      ...write(written),
      fallback: false,
      transcript: transcriptCopy(transcript),
      created_at: saved,
      saved_at: saved,
      saved_by: by,
      approved_at: status === "approved" ? saved : null,
      approved_by: status === "approved" ? by : null,
    });
  });
  return meeting;
}
