import { draftMinutes } from "../../drafting/draft-minutes";
import { grammarOf } from "../../drafting/grammar/grammar-of";
import { vocabularyOf } from "../../drafting/vocabulary";
import { now } from "../../store/clock";
import { newId } from "../../store/ids";
import type { Meeting } from "../../store/records/meetings";
import type { DraftSettings, Minutes } from "../../store/records/minutes";
import type { Store } from "../../store/store";
import { minutesOf } from "../meeting-state";
import { templateContent } from "../templates/template-choice";
import { timeZoneOf } from "../time-zone";
import { spokenLines } from "../transcript/spoken-lines";
import { transcriptCopy } from "../transcript/transcript-copy";

/** The language spoken longest, Japanese on a tie; files without such times tell it by their letters. */
const spokenLanguage = ({ transcript }: Meeting): string => {
  const times = new Map<string, number>([["ja", 0]]);
  for (const { cut, text_ja, source_language_durations } of transcript.segments) {
    if (cut) continue;
    for (const [language, ms] of Object.entries(
      source_language_durations ?? { [grammarOf(text_ja).locale]: 1 },
    )) {
      times.set(language, (times.get(language) ?? 0) + ms);
    }
  }
  return [...times].reduce((longest, entry) => (entry[1] > longest[1] ? entry : longest))[0];
};

export const meetingDate = (store: Store, meeting: Meeting, language: string): string =>
  new Intl.DateTimeFormat(vocabularyOf(language).locale, {
    dateStyle: "long",
    timeStyle: "short",
    timeZone: timeZoneOf(store, meeting),
  }).format(Date.parse(meeting.started_at ?? meeting.created_at));

/** A new version drafted from the transcript; `fallback` = the template alone, because the run did not finish. */
export function draftVersion(
  store: Store,
  meeting: Meeting,
  settings: DraftSettings,
  fallback = false,
): Minutes {
  const language = settings.minutes_language ?? spokenLanguage(meeting);
  const words = vocabularyOf(language);
  const lines = spokenLines(meeting.transcript, words);
  const speakers = [...new Set(lines.map(({ speaker }) => speaker))].filter(
    (name) => name !== words.unknownSpeaker,
  );
  const content = draftMinutes({
    template: templateContent(store, settings),
    language,
    detail: settings.detail,
    facts: { title: meeting.title, date: meetingDate(store, meeting, language), participants: speakers },
    lines: fallback ? [] : lines,
    newId,
  });
  const at = now();
  return store.minutes.put({
    id: newId(),
    session_id: meeting.id,
    version: (minutesOf(store, meeting)[0]?.version ?? 0) + 1,
    status: "draft",
    source: "ai",
    revision: 1,
    language,
    title: meeting.title,
    ...content,
    fallback,
    transcript: transcriptCopy(meeting.transcript),
    created_at: at,
    saved_at: at,
    saved_by: meeting.created_by,
    approved_at: null,
    approved_by: null,
  });
}
