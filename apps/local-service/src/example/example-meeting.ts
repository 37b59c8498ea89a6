import { draftOutline } from "../drafting/draft-outline";
import { writeItemSections } from "../drafting/item-sections";
import type { MinutesItem } from "../drafting/minutes-item";
import { readTemplate } from "../drafting/read-template";
import { type ItemType, vocabularyOf } from "../drafting/vocabulary";
import { meetingDate } from "../rules/draft-version";
import { newMeeting } from "../rules/new-meeting";
import { newSegment } from "../rules/new-segment";
import { PRESET_OUTLINES } from "../rules/preset-outlines";
import { spokenLines } from "../rules/spoken-lines";
import { transcriptCopy } from "../rules/transcript-copy";
import type { Service } from "../service";
import { speakingTime } from "../speech/speaking-time";
import { iso, MINUTE } from "../store/clock";
import { exampleId, exampleSegmentId } from "../store/ids";
import type { Meeting, Segment } from "../store/records/meetings";

export interface ExampleLine {
  speaker: string;
  text: string;
  /** In seconds; without it the line follows the one before. */
  at?: number;
  cut?: boolean;
  /** What was heard before somebody corrected it. */
  misheard?: string;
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
  /** Each version of the minutes, the last one first approved or still a draft. */
  versions?: { status: "draft" | "approved"; items: ExampleItem[]; by?: string }[];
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
  return lines.map(({ speaker, text, at, cut = false, misheard }, index) => {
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
    owner_text: isTask ? null : (item.person ?? null),
    assignee_text: isTask ? (item.person ?? null) : null,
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
  const { number, minutes: length, lines, speakers = [], versions = [], ...rest } = example;
  const ended = length === undefined ? null : iso(Date.parse(example.created_at) + length * MINUTE);
  const meeting = newMeeting({
    id: exampleId("meeting", number),
    source: "live",
    status: versions.length > 0 ? "ready" : length === undefined ? "recording" : "stopped",
    ended_at: ended,
    duration_seconds: length === undefined ? null : length * 60,
    ...rest,
  });
  const { transcript, recorder } = meeting;
  if (transcript.segments.length === 0) transcript.segments = exampleSegments(number, lines);
  transcript.speakers = speakers.flatMap((name, index) =>
    name ? [{ key: String(index + 1), name, number: null, merged_into: null, given: true }] : [],
  );
  if (ended) recorder.seen_at ??= ended;
  store.meetings.put(meeting);

  const organisation = store.organisations.get(meeting.org_id);
  const language = organisation?.locale ?? "ja";
  const words = vocabularyOf(language);
  const spoken = spokenLines(transcript, words);
  const preset = store.folders.get(meeting.project_id)?.default_template ?? { preset: "standard" as const };
  const template = readTemplate(PRESET_OUTLINES["preset" in preset ? preset.preset : "standard"]);

  versions.forEach(({ status, items, by }, index) => {
    const version = index + 1;
    const written = items.map((item, place) =>
      minutesItem(
        item,
        (number << 16) + (version << 8) + place + 1,
        (number << 16) + place + 1,
        transcript.segments,
      ),
    );
    const facts = {
      title: meeting.title,
      date: meetingDate(store, meeting, language),
      participants: [...new Set(spoken.map(({ speaker }) => speaker))],
    };
    const outline = template.form === "outline" ? template.sections : [];
    const body = draftOutline(outline, { facts, lines: spoken, detailed: false, words });
    const saved = iso(Date.parse(ended ?? meeting.created_at) + (10 + index * 45) * MINUTE);
    const author = by ?? meeting.created_by;
    store.minutes.put({
      id: exampleId("minutes", (number << 8) + version),
      session_id: meeting.id,
      version,
      status,
      source: index === 0 ? "ai" : "user",
      revision: 1,
      language,
      title: meeting.title,
      body_markdown: writeItemSections(body, written, words, new Map(spoken.map((line) => [line.id, line]))),
      structured_content: null,
      items: written,
      fallback: false,
      transcript: transcriptCopy(transcript),
      created_at: saved,
      saved_at: saved,
      saved_by: author,
      approved_at: status === "approved" ? saved : null,
      approved_by: status === "approved" ? author : null,
    });
  });
  return meeting;
}
