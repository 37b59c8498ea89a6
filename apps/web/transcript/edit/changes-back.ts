import type { TranscriptEditRequest } from "@rurove/api-client/resources/transcript";
import { findReplaceable, replaceMatches } from "../sentence/find-match-ranges";
import { resolveSpeakerLabels } from "../speakers/resolve-speaker-labels";
import type { TranscriptContent } from "./is-carried-out";

type Change<Kind> = Extract<TranscriptEditRequest, { kind: Kind }>;

/**
 * The changes that lead back to how a transcript was: the service has a way of its own, but that gets lost with the
 * answer. None where nothing leads back.
 */
export function changesBack(
  change: TranscriptEditRequest,
  before: TranscriptContent,
  now: TranscriptContent,
): TranscriptEditRequest[] {
  switch (change.kind) {
    case "cut":
    case "uncut": {
      const isCut = change.kind === "cut";
      const ids = before.transcript.flatMap(({ id, cut }) =>
        change.segment_ids.includes(id) && cut !== isCut ? [id] : [],
      );
      return ids.length === 0 ? [] : [{ kind: isCut ? "uncut" : "cut", segment_ids: ids }];
    }
    case "replace":
      return wordsBack(change);
    case "speaker":
      return change.segment_ids
        ? paragraphBack(change.from, change.segment_ids, now)
        : speakerBack("key" in change.to ? change.to.key : change.from, "name" in change.to, before);
    case "speaker_reset":
      return speakerBack(change.key, null, before);
    default:
      return [];
  }
}

/** The word goes back in one change where nothing else reads like its replacement, elsewhere sentence by sentence. */
function wordsBack({ query, replacement, targets }: Change<"replace">): TranscriptEditRequest[] {
  const words = new Map<string, Change<"replace">>();
  const sentences: Change<"edit">[] = [];
  for (const { segment_id, expected_text: text } of targets) {
    const expected_text = replaceMatches(text, query, replacement);
    const word = text.slice(...(findReplaceable(text, query)[0] ?? [0, 0]));
    if (replaceMatches(expected_text, replacement, word) === text) {
      const change = words.get(word) ?? {
        kind: "replace",
        query: replacement,
        replacement: word,
        targets: [],
      };
      change.targets.push({ segment_id, expected_text });
      words.set(word, change);
    } else sentences.push({ kind: "edit", segment_id, expected_text, text });
  }
  return [...words.values(), ...sentences];
}

function paragraphBack(
  from: string,
  segment_ids: string[],
  { transcript, state }: TranscriptContent,
): TranscriptEditRequest[] {
  const first = transcript.find(({ id }) => id === segment_ids[0]);
  if (!first) return [];
  const speaker = resolveSpeakerLabels(transcript, state ?? {}).keyOf(first);
  return [{ kind: "speaker", from: speaker, segment_ids, to: { key: from } }];
}

/** A speaker as before: with the name that was given, and with those who were merged into them. */
function speakerBack(
  key: string,
  isNamed: boolean | null,
  { state }: TranscriptContent,
): TranscriptEditRequest[] {
  const rows = state?.speakers ?? [];
  const row = rows.find((other) => other.key === key);
  const isAdded = typeof row?.number === "number";
  // A reset takes an added speaker away for good.
  if (isAdded && !isNamed) return [];
  const needsReset = isNamed !== null && !isAdded;
  return [
    ...(needsReset ? [{ kind: "speaker_reset" as const, key }] : []),
    ...(row?.given && row.name ? [everything(key, { name: row.name })] : []),
    ...rows.filter(({ merged_into }) => merged_into === key).map((other) => everything(other.key, { key })),
  ];
}

const everything = (from: string, to: Change<"speaker">["to"]): Change<"speaker"> => ({
  kind: "speaker",
  from,
  segment_ids: null,
  to,
});
