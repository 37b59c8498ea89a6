import { SPEAKER_UNKNOWN } from "@rurove/api-client/resources/transcript";
import type { TranscriptCardMode } from "../display";
import { type InterimDraft, isBlank, type LiveTranscriptLine, type TranslationDraft } from "../lines";
import { speakerEpoch } from "../speakers/speaker-epoch";
import { numberSpeakers } from "../view/speaker-numbers";

/** What the view shows while people speak. */
export interface LiveTranscript {
  readonly finals: readonly LiveTranscriptLine[];
  /** All voices of the meeting, also of a part that isn't here; their places are their numbers. */
  readonly speakers: readonly string[];
  readonly interim: InterimDraft;
  readonly interimDrafts: readonly InterimDraft[];
  readonly translationDrafts: readonly TranslationDraft[];
  /** Stretches of the meeting whose words are still to come */
  readonly coming: readonly LiveTranscriptLine[];
}

/** Where such a stretch lies; the numbers of its sentences are lower than `seqEnd`. */
interface WaitingSound {
  seqEnd: number;
  startMs: number;
  endMs: number;
}

/**
 * What is being said, where it isn't translated. Until the speech service has heard that the translation was switched
 * off, there is only the newest draft.
 */
export const interimOf = ({ interim, interimDrafts }: LiveTranscript): readonly InterimDraft[] =>
  interimDrafts.length > 0 ? interimDrafts : [interim];

/** A finished sentence as the recording engine reports it. */
type SpokenLine = Omit<LiveTranscriptLine, "key"> & {
  /** The speech service was called anew, because the connection had become bad. */
  autoRenewed?: boolean;
  /** From sound that was kept while the connection was gone */
  backfilled?: boolean;
};

export type LiveTranscriptStore = ReturnType<typeof createLiveTranscript>;

const SILENCE: LiveTranscript = {
  finals: [],
  speakers: [],
  interim: { text: "", speaker: "" },
  interimDrafts: [],
  translationDrafts: [],
  coming: [],
};

/** Follows a recording: its own handlers go to the engine, `subscribe` and `read` to useSyncExternalStore. */
export function createLiveTranscript() {
  let now = SILENCE;
  let presentation: { presentationMode: TranscriptCardMode; presentationEpoch: number } = {
    presentationMode: "sentence",
    presentationEpoch: 0,
  };
  /** Of the last voice that had a name */
  let lastEpoch: number | null = null;
  let unnumbered = 0;
  let earlierSpeakers: readonly string[] = [];
  const listeners = new Set<() => void>();

  function change(changes: Partial<LiveTranscript>): void {
    now = { ...now, ...changes };
    for (const listener of listeners) listener();
  }

  const speakersOf = (finals: readonly LiveTranscriptLine[]) => [
    ...numberSpeakers(
      earlierSpeakers,
      finals.map(({ speaker }) => speaker),
    ).keys(),
  ];

  function backfill(line: LiveTranscriptLine, seq: number): void {
    const place = now.finals.findLastIndex((final) => (final.seq ?? -1) <= seq) + 1;
    const before = now.finals[place - 1];
    const isRenumbered =
      before &&
      !isBlank(before.speaker) &&
      !isBlank(line.speaker) &&
      speakerEpoch(before.speaker) !== speakerEpoch(line.speaker);
    const finals = now.finals.toSpliced(place, 0, isRenumbered ? { ...line, epochBoundary: true } : line);
    change({ finals, speakers: speakersOf(finals) });
  }

  function append(line: LiveTranscriptLine, autoRenewed: boolean, draftId: string | undefined): void {
    const { speaker } = line;
    const epoch = isBlank(speaker) ? lastEpoch : speakerEpoch(speaker);
    const isRenumbered = lastEpoch !== null && epoch !== lastEpoch;
    lastEpoch = epoch;
    const { interim, interimDrafts, translationDrafts } = now;
    change({
      finals: [
        ...now.finals,
        isRenumbered
          ? { ...line, epochBoundary: true, ...(autoRenewed && { boundaryReason: "auto_renew" }) }
          : line,
      ],
      speakers: [...numberSpeakers(now.speakers, [speaker]).keys()],
      interim: isBlank(interim.text) || interim.speaker === speaker ? { text: "", speaker } : interim,
      interimDrafts: interimDrafts.filter((draft) => draft.speaker !== speaker),
      translationDrafts: translationDrafts.filter(({ id }) => id !== draftId),
    });
  }

  return {
    read: (): LiveTranscript => now,
    subscribe(listener: () => void): () => void {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    /** How cards are made from the next line on. */
    present(cardMode: TranscriptCardMode, presentationEpoch: number): void {
      presentation = { presentationMode: cardMode, presentationEpoch };
    },
    /** Who was heard before this page recorded: voices keep their numbers when a recording goes on. */
    onEarlierSpeakers(speakers: readonly string[]): void {
      earlierSpeakers = speakers.filter((speaker) => speaker !== SPEAKER_UNKNOWN);
      change({ speakers: speakersOf(now.finals) });
    },

    onInterim: (text: string, speaker: string): void => change({ interim: { text, speaker } }),
    onInterimDrafts: (interimDrafts: readonly InterimDraft[]): void => change({ interimDrafts }),
    onTranslationDrafts: (translationDrafts: readonly TranslationDraft[]): void =>
      change({ translationDrafts }),
    onWaitingSound(stretches: readonly WaitingSound[]): void {
      if (stretches.length === 0 && now.coming.length === 0) return;
      const coming = stretches.map(
        ({ seqEnd, startMs, endMs }): LiveTranscriptLine => ({
          // It shrinks from its beginning.
          key: `until ${endMs}`,
          seq: seqEnd,
          speaker: "",
          text: "",
          translated: null,
          tStartMs: startMs,
          tEndMs: endMs,
          isComing: true,
        }),
      );
      change({ coming });
    },
    onFinal({ autoRenewed = false, backfilled = false, ...spoken }: SpokenLine, draftId?: string): void {
      const { seq, speaker, text, translated, tStartMs, tEndMs } = spoken;
      const { presentationMode, presentationEpoch } = presentation;
      if (seq === undefined) unnumbered += 1;
      const key = seq === undefined ? `f${unnumbered}` : `s${seq}`;
      // There will be thousands. Listed field by field they take half the room, and what only the engine needs is gone.
      const line: LiveTranscriptLine = {
        key,
        seq,
        speaker,
        text,
        translated,
        tStartMs,
        tEndMs,
        presentationMode,
        presentationEpoch,
      };
      if (backfilled && seq !== undefined) backfill(line, seq);
      else append(line, autoRenewed, draftId);
    },
  };
}
