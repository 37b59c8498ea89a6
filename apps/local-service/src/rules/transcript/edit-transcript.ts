import type { TranscriptEditRequest } from "@rurove/api-client/resources/transcript";
import { conflict, found, invalid } from "../../server/refusal";
import { newId } from "../../store/ids";
import { copyOf } from "../../store/observed-row";
import type { Segment, Speaker, Transcript, TranscriptContent } from "../../store/records/meetings";
import { speakerLabels, speakerOrder } from "./speakers";
import { transcriptCopy } from "./transcript-copy";

export interface EditResult {
  /** An empty list makes the editor read everything again and forget how to undo. */
  segments: Segment[];
  revision: string;
}

const KEPT_EDITS = 50;

/** Says the same about a sentence only if neither its text nor its speaker has changed. */
const fingerprints = (transcript: TranscriptContent): Map<string, string> => {
  const labelOf = speakerLabels(transcript);
  return new Map(
    transcript.segments.map((segment) => [segment.id, JSON.stringify([segment, labelOf(segment)])]),
  );
};

const saidBy = (transcript: Transcript, key: string): string[] => {
  const labelOf = speakerLabels(transcript);
  return transcript.segments.filter((segment) => labelOf(segment).key === key).map(({ id }) => id);
};

/** Runs a change and remembers how to undo it. The sentences named count as changed, even if they read as before. */
function record(transcript: Transcript, named: string[], change: () => void): EditResult {
  const before = transcriptCopy(transcript);
  change();
  const old = fingerprints(before);
  const today = fingerprints(transcript);
  const changed = new Set(
    [...today.keys()].filter((id) => named.includes(id) || old.get(id) !== today.get(id)),
  );
  const isChanged = ({ id }: Segment) => changed.has(id);

  const revision = newId();
  transcript.edits.push({
    revision,
    before: { ...before, segments: before.segments.filter(isChanged) },
    after: transcriptCopy({ ...transcript, segments: transcript.segments.filter(isChanged) }),
  });
  if (transcript.edits.length > KEPT_EDITS) transcript.edits.shift();
  return { segments: transcript.segments.filter(isChanged), revision };
}

const correct = (segment: Segment, text: string): void => {
  if (!text.trim()) throw invalid({ type: "blank" });
  segment.original ??= { text_ja: segment.text_ja, text_translated: segment.text_translated };
  segment.text_ja = text;
  // Whoever types the recognised words again has taken the correction back.
  if (segment.original.text_ja === text) segment.original = null;
};

const replaceAll = (text: string, query: string, replacement: string): string =>
  text.replace(new RegExp(query.replace(/[.*+?^${}()|[\]\\]/g, "\\$&"), "giu"), () => replacement);

/** The row of a speaker, who has none until somebody changes something about them. */
const rowOf = (transcript: Transcript, key: string): Speaker => {
  const known = transcript.speakers.find((row) => row.key === key);
  if (known) return known;
  transcript.speakers.push({ key, name: null, number: null, merged_into: null, given: false });
  return found(transcript.speakers.at(-1));
};

/** The label that an imported file gave a speaker. */
const fileLabel = ({ segments }: Transcript, key: string): string | null =>
  segments.find(({ speaker_key }) => speaker_key === key)?.source?.speaker_label ?? null;

/** As soon as there are rows, only rows are read: without this the labels of a file would vanish. */
const keepFileLabels = (transcript: Transcript): void => {
  if (transcript.speakers.length > 0) return;
  for (const key of speakerOrder(transcript)) {
    const name = fileLabel(transcript, key);
    if (name) rowOf(transcript, key).name = name;
  }
};

const nextNumber = (transcript: Transcript): number => {
  const labelOf = speakerLabels(transcript);
  const numbers = [
    ...transcript.segments.map((segment) => labelOf(segment).number),
    ...transcript.speakers.map((row) => row.number),
  ];
  return Math.max(0, ...numbers.map((number) => number ?? 0)) + 1;
};

const rename = (
  transcript: Transcript,
  { from, segment_ids, to }: Extract<TranscriptEditRequest, { kind: "speaker" }>,
): void => {
  keepFileLabels(transcript);
  if (segment_ids === null) {
    const row = rowOf(transcript, from);
    if ("name" in to) {
      Object.assign(row, { name: to.name, given: true });
    } else if (to.key !== from) {
      // Two speakers who are each other would never be resolved.
      let link = rowOf(transcript, to.key);
      while (link.merged_into && link.merged_into !== from) link = rowOf(transcript, link.merged_into);
      link.merged_into = null;
      row.merged_into = to.key;
    }
    return;
  }
  let key = "key" in to ? to.key : "";
  if ("name" in to) {
    const number = nextNumber(transcript);
    key = `added_${number}`;
    transcript.speakers.push({ key, name: to.name, number, merged_into: null, given: true });
  }
  for (const id of segment_ids) transcript.speaker_overrides[id] = key;
};

const reset = (transcript: Transcript, key: string): void => {
  keepFileLabels(transcript);
  for (const row of transcript.speakers) if (row.merged_into === key) row.merged_into = null;
  const row = rowOf(transcript, key);
  if (row.number === null) {
    Object.assign(row, { name: fileLabel(transcript, key), given: false, merged_into: null });
    return;
  }
  transcript.speakers = transcript.speakers.filter((other) => other !== row);
  transcript.speaker_overrides = Object.fromEntries(
    Object.entries(transcript.speaker_overrides).filter(([, speaker]) => speaker !== key),
  );
};

/** Carries out one change of the editor, or refuses it whole. */
export function editTranscript(transcript: Transcript, edit: TranscriptEditRequest): EditResult {
  const segmentOf = (id: string): Segment => found(transcript.segments.find((segment) => segment.id === id));
  const expected = ({
    segment_id,
    expected_text,
  }: {
    segment_id: string;
    expected_text: string;
  }): Segment => {
    const segment = segmentOf(segment_id);
    if (segment.text_ja !== expected_text) throw conflict("transcript_changed");
    return segment;
  };

  switch (edit.kind) {
    case "edit": {
      const segment = expected(edit);
      return record(transcript, [segment.id], () => correct(segment, edit.text));
    }
    case "revert": {
      const segment = expected(edit);
      return record(transcript, [segment.id], () => {
        Object.assign(segment, segment.original, { original: null });
      });
    }
    case "cut":
    case "uncut": {
      const segments = edit.segment_ids.map(segmentOf);
      return record(transcript, edit.segment_ids, () => {
        for (const segment of segments) segment.cut = edit.kind === "cut";
      });
    }
    case "replace": {
      const targets = edit.targets.map(expected);
      const texts = targets.map(({ text_ja }) => replaceAll(text_ja, edit.query.trim(), edit.replacement));
      if (texts.some((text) => !text.trim())) throw invalid({ type: "blank" });
      return record(transcript, [], () => {
        targets.forEach((segment, index) => {
          correct(segment, texts[index] ?? "");
        });
      });
    }
    case "speaker":
      edit.segment_ids?.forEach(segmentOf);
      return record(transcript, edit.segment_ids ?? saidBy(transcript, edit.from), () =>
        rename(transcript, edit),
      );
    case "speaker_reset":
      return record(transcript, saidBy(transcript, edit.key), () => reset(transcript, edit.key));
  }
}

/** Takes one change back, except where somebody has changed the same again since. */
export function undoEdit(transcript: Transcript, revision: string): EditResult & { skipped: string[] } {
  const { before, after } = found(transcript.edits.find((edit) => edit.revision === revision));
  const same = (a: unknown, b: unknown) => JSON.stringify(a) === JSON.stringify(b);
  const speakersOf = ({ speakers, speaker_overrides }: TranscriptContent) => [speakers, speaker_overrides];
  const namesChanged = !same(speakersOf(before), speakersOf(after));
  const namesStand = same(speakersOf(transcript), speakersOf(after));

  const skipped: string[] = [];
  const result = record(transcript, [], () => {
    if (namesChanged && namesStand)
      Object.assign(
        transcript,
        copyOf({ speakers: before.speakers, speaker_overrides: before.speaker_overrides }),
      );
    for (const segment of transcript.segments) {
      const then = after.segments.find(({ id }) => id === segment.id);
      const old = before.segments.find(({ id }) => id === segment.id);
      if (!then || !old) continue;
      if (!same(segment, then) || (namesChanged && !namesStand)) skipped.push(segment.id);
      else Object.assign(segment, copyOf(old));
    }
  });
  return { ...result, skipped };
}
