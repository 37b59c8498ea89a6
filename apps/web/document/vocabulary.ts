import { type MinutesProfile, minutesProfiles, titlesOf } from "@rurove/api-client/minutes-profiles";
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

/** In the order in which one of them is chosen. */
export const itemTypeChoices = [
  "decision",
  "task",
  "requirement",
  "change_request",
  "open_question",
  "risk",
  "other",
] as const satisfies readonly ItemType[];

const LANGUAGES = Object.keys(minutesProfiles) as (keyof typeof minutesProfiles)[];
const PROFILES: readonly MinutesProfile[] = Object.values(minutesProfiles);

const sectionTitles = (text: string): string[] =>
  Array.from(text.matchAll(/^##(?!#)[ \t]*(.*)$/gm), ([, title = ""]) => title.trim());

/** The one that most of the section titles belong to; undefined where they don't tell. */
export function detectMinutesLanguage(text: string): keyof typeof minutesProfiles | undefined {
  const titles = sectionTitles(text);
  const counts = PROFILES.map((profile) => {
    const own = Object.values<string>(titlesOf(profile));
    return titles.filter((title) => own.includes(title)).length;
  });
  const most = Math.max(...counts);
  const first = counts.indexOf(most);
  const isTied = most === 0 || counts.lastIndexOf(most) !== first;
  return isTied ? undefined : LANGUAGES[first];
}

export const detectMinutesProfile = (text: string): MinutesProfile =>
  minutesProfiles[detectMinutesLanguage(text) ?? "ja"];

export const itemHeadingOf = (profile: MinutesProfile, type: ItemType): string => profile.types[type];

const ABSENT = new Set(PROFILES.flatMap(({ none, notRecorded }) => [none, notRecorded]));

/** "記録なし", "場所：記録なし" */
export const isAbsent = (words: string): boolean =>
  ABSENT.has(words.trim()) || ABSENT.has(words.replace(/^[^：:]*[：:]/, "").trim());

const EVIDENCE_LABELS = PROFILES.map(({ evidence }) => evidence).join("|");

export const EVIDENCE_LINE = new RegExp(`^\\s*(?:[-*+]\\s+)?(?:${EVIDENCE_LABELS})\\s*[：:]`, "u");
