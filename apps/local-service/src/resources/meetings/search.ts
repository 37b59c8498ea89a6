import {
  SEARCH_MAX_LENGTH,
  SEARCH_MIN_LENGTH,
  type SearchResultItem,
  type searchAll,
} from "@rurove/api-client/resources/search";
import { unescapeWords } from "@rurove/api-client/typed-words";
import { z } from "zod";
import { correctSpelling } from "../../drafting/correct-spelling";
import { matchesAll, matchRanges, searchWords } from "../../drafting/match-text";
import { plainMinutes } from "../../drafting/plain-minutes";
import { vocabularyOf } from "../../drafting/vocabulary";
import { latestMinutes } from "../../rules/meeting-state";
import { visibleMeetings } from "../../rules/rights";
import { spokenLines } from "../../rules/transcript/spoken-lines";
import { readQuery } from "../../server/read-body";
import type { AnswerTo, Resource, Service } from "../../service";
import type { Meeting } from "../../store/records/meetings";
import type { Minutes } from "../../store/records/minutes";

const EXCERPT_LENGTH = 160;

const querySchema = z.object({
  q: z.string().trim().min(SEARCH_MIN_LENGTH).max(SEARCH_MAX_LENGTH),
  kind: z.enum(["all", "meeting", "content", "item"]).default("all"),
  offset: z.coerce.number().int().min(0).max(10_000).default(0),
  limit: z.coerce.number().int().min(1).max(100).default(20),
});

/** The part of a long text around the first word found. */
const around = (text: string, words: string[]): string => {
  if (text.length <= EXCERPT_LENGTH) return text;
  const [first = 0] = matchRanges(text, words)[0] ?? [];
  const from = Math.max(0, Math.min(first - EXCERPT_LENGTH / 4, text.length - EXCERPT_LENGTH));
  return [...text.slice(from, from + EXCERPT_LENGTH)]
    .join("")
    .replace(/^[\uDC00-\uDFFF]|[\uD800-\uDBFF]$/g, "");
};

/** A row of a table reads as text, without its bars. */
const cellsInLine = (line: string): string =>
  line.startsWith("|")
    ? line
        .slice(1)
        .replace(/\s*\|\s*$/, "")
        .split(/(?<!\\)\|/)
        .map((cell) => cell.trim())
        .filter(Boolean)
        .join(" · ")
    : line;

/** One search over meetings, what was said and written in them, and the items of approved minutes. */
export function createSearch({ store }: Service): Resource {
  const search = (meetings: Meeting[], words: string[]) => {
    const latest = latestMinutes(store);
    const approved = latestMinutes(store, "approved");
    const excerpt = (text: string, field: string) => ({ text, marks: matchRanges(text, words), field });

    const common = (meeting: Meeting, minutes: Minutes | undefined) => {
      const folder = store.folders.get(meeting.project_id);
      return {
        session_id: meeting.id,
        session_title: meeting.title,
        minutes_status: minutes?.status ?? null,
        minutes_version: minutes?.version ?? null,
        item_id: null,
        source_second: null,
        speaker_label: null,
        project_kind: folder?.kind ?? "shared",
        project_name: folder?.name ?? "",
        created_at: meeting.created_at,
      };
    };

    const byTitle = (meeting: Meeting): SearchResultItem[] =>
      matchesAll(meeting.title, words)
        ? [
            {
              ...common(meeting, latest.get(meeting.id)),
              id: `meeting:${meeting.id}`,
              kind: "meeting",
              source: "meeting",
              title: meeting.title,
              excerpt: excerpt(meeting.title, "title"),
            },
          ]
        : [];

    const inItems = (meeting: Meeting): SearchResultItem[] => {
      const minutes = approved.get(meeting.id);
      return (minutes?.items ?? []).flatMap(({ id, title, detail }) => {
        const text = detail ? `${title} ${detail}` : title;
        if (!matchesAll(text, words)) return [];
        return {
          ...common(meeting, minutes),
          id: `item:${id}`,
          kind: "item",
          source: "item",
          title,
          excerpt: excerpt(text, "item"),
          item_id: id,
        };
      });
    };

    const inMinutes = (meeting: Meeting): SearchResultItem[] => {
      const minutes = latest.get(meeting.id);
      if (!minutes || !matchesAll(minutes.body_markdown, words)) return [];
      const lines = plainMinutes(minutes.body_markdown, minutes.language)
        .split("\n")
        .map((line) => unescapeWords(cellsInLine(line.replace(/^\s*(?:#+|-)\s+/, ""))));
      // The words may stand on different lines; the one that has most of them shows best what was found.
      const best = lines
        .map((line) => ({ line, found: words.filter((word) => matchesAll(line, [word])).length }))
        .reduce((first, next) => (next.found > first.found ? next : first), { line: "", found: 0 });
      if (best.found === 0) return [];
      return [
        {
          ...common(meeting, minutes),
          id: `minutes:${minutes.id}`,
          kind: "content",
          source: "minutes",
          title: minutes.title,
          excerpt: excerpt(around(best.line, words), "body"),
        },
      ];
    };

    const inTranscript = (meeting: Meeting): SearchResultItem[] => {
      const { transcript } = meeting;
      if (!transcript.segments.some(({ text_ja }) => matchesAll(text_ja, words))) return [];
      const language = store.organisations.get(meeting.org_id)?.locale ?? "ja";
      return spokenLines(transcript, vocabularyOf(language))
        .filter(({ quote }) => matchesAll(quote, words))
        .map(({ id, quote, speaker, startMs }) => ({
          ...common(meeting, undefined),
          id: `transcript:${id}`,
          kind: "content",
          source: "transcript",
          title: meeting.title,
          excerpt: excerpt(around(quote, words), "transcript"),
          source_second: startMs === null ? null : Math.floor(startMs / 1000),
          speaker_label: speaker,
        }));
    };

    return [byTitle, inItems, inMinutes, inTranscript].flatMap((find) => meetings.flatMap(find));
  };

  const textsOf = (meetings: Meeting[]): string[] => {
    const latest = latestMinutes(store);
    return meetings.flatMap(({ id, title, transcript }) => [
      title,
      latest.get(id)?.body_markdown ?? "",
      ...transcript.segments.map(({ text_ja }) => text_ja),
    ]);
  };

  return {
    routes(api) {
      api.get("/search", (c) => {
        const { q, kind, offset, limit } = readQuery(c, querySchema);
        const meetings = visibleMeetings(store, c.var.member).sort((a, b) =>
          b.created_at.localeCompare(a.created_at),
        );
        const words = searchWords(q);
        const exact = search(meetings, words);
        // Only what would find nothing may be misspelled: nobody has to look for his words among others.
        const found = exact.length > 0 ? exact : search(meetings, correctSpelling(words, textsOf(meetings)));
        const hits = found.filter((hit) => kind === "all" || hit.kind === kind);
        return c.json<AnswerTo<typeof searchAll>>({
          items: hits.slice(offset, offset + limit),
          total: hits.length,
          limit,
        });
      });
    },
  };
}
