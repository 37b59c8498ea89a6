import type { ApiClient } from "@rurove/api-client/create-client";
import { type NewTranscriptSegment, SPEAKER_UNKNOWN } from "@rurove/api-client/resources/transcript";
import type { LiveFinal, TranscriptPersistenceStatus } from "../live-recording";
import type { Utterance } from "../recognition/recognition-token";
import { findUnstored, saveSentences } from "../safekeeping/save-sentences";
import type { SentenceJournal } from "../safekeeping/sentence-journal";

const FLUSH_INTERVAL_MS = 2000;
const FLUSH_COUNT = 5;
const BATCH_SIZE = 500;
/** As many as the memory may hold for a service and a disk that both take nothing. */
const MAX_UNKEPT = 500;
/** Those of earlier sound can wait: room is for what is being said. */
const CROWDED_PENDING = 100;
const MAX_UNKEPT_CHARACTERS = 1_000_000;

interface PendingSegment {
  segment: NewTranscriptSegment;
  /** From held sound; belongs above what is being said. */
  isBackfilled: boolean;
  /** Others may have given its number to a sentence of theirs. */
  isNumberTaken?: boolean;
  /** This computer has it, and sends it even if the page can't. */
  isKept?: boolean;
}

interface Options {
  client: ApiClient;
  sessionId: string;
  recorderId: string | undefined;
  journal: SentenceJournal | null;
  /** What was said, but may still get more words or its translation. */
  waiting: () => Utterance[];
  onPersistence: (status: TranscriptPersistenceStatus) => void;
  onIncomplete: () => void;
  onChanged: () => void;
  onFailed: () => void;
  /** Neither the service nor this computer's disk takes what is said, and there is too much of it. */
  onFull: () => void;
  onTranslationRefused: () => void;
}

/** The sentences on their way to the service. Each stays here until the service has it. */
export function createTranscriptSegments(options: Options) {
  const { client, sessionId, recorderId, journal } = options;
  let pending: PendingSegment[] = [];
  let nextSeq = 0;
  let hasSaved = false;
  let hasFailed = false;
  let isIncomplete = false;
  let isTranslated = true;
  let lastSavedAt: number | null = null;
  let flushing: Promise<void> | null = null;
  /** What the journal has of the sentences that wait. */
  let keptWaiting: NewTranscriptSegment[] = [];
  const timer = setInterval(() => {
    keepWaiting();
    flushQuietly();
  }, FLUSH_INTERVAL_MS);

  const report = () =>
    options.onPersistence({
      state: hasFailed ? "error" : pending.length ? "saving" : "saved",
      pending: pending.length,
      lastSavedAt,
    });

  /** As the service stores it. */
  const toSegment = (said: Utterance, seq: number): NewTranscriptSegment => ({
    seq,
    speaker_key: said.speaker.trim() ? said.speaker : SPEAKER_UNKNOWN,
    t_start_ms: said.tStartMs,
    t_end_ms: said.tEndMs,
    text_ja: said.text,
    text_translated: isTranslated ? said.translated : null,
    source_language_durations: said.sourceLanguageDurations ?? null,
  });

  async function send(): Promise<void> {
    try {
      await renumber();
      const batch = pending.slice(0, BATCH_SIZE);
      const segments = batch.map(({ segment }) => segment);
      const answer = await saveSentences(client, sessionId, segments, recorderId);
      if (answer.translation_refused === true) options.onTranslationRefused();
      journal?.forget(segments);
      // Others have come meanwhile.
      pending = pending.slice(batch.length);
      hasSaved = true;
      hasFailed = false;
      lastSavedAt = Date.now();
      options.onChanged();
    } catch (error) {
      hasFailed = true;
      options.onFailed();
      // Only now is it known that the service doesn't take them either.
      if (isFull()) options.onFull();
      throw error;
    } finally {
      flushing = null;
      report();
    }
  }

  /** Before a translation comes somebody may have to speak again, and the page may be gone by then. */
  function keepWaiting(): void {
    if (!journal) return;
    const segments = options.waiting().map((said, index) => toSegment(said, nextSeq + index));
    if (JSON.stringify(segments) === JSON.stringify(keptWaiting)) return;
    journal.keepWaiting(
      segments,
      keptWaiting.map(({ seq }) => seq),
    );
    keptWaiting = segments;
  }

  function keep(item: PendingSegment): void {
    const { segment } = item;
    void journal?.keep(segment).then((isKept) => {
      item.isKept = isKept;
    });
    keptWaiting = keptWaiting.filter(({ seq }) => seq !== segment.seq);
  }

  async function renumber(): Promise<void> {
    const old = pending.filter(({ isNumberTaken }) => isNumberTaken).map(({ segment }) => segment);
    if (old.length === 0) return;
    const unstored = await findUnstored(client, sessionId, old);
    journal?.forget(old);
    pending = pending.flatMap((item) => {
      if (!old.includes(item.segment)) return item;
      if (!unstored.includes(item.segment)) return [];
      const renumbered = { ...item, segment: { ...item.segment, seq: nextSeq++ }, isNumberTaken: false };
      keep(renumbered);
      return renumbered;
    });
  }

  function flush(): Promise<void> {
    if (!flushing && pending.length === 0) return Promise.resolve();
    flushing ??= send();
    return flushing;
  }

  /** A failure has been told already, and is tried again. */
  const flushQuietly = () => void flush().catch(() => {});

  function isFull(): boolean {
    const unkept = pending.filter(({ isKept }) => !isKept);
    const length = ({ segment }: PendingSegment) =>
      segment.text_ja.length + (segment.text_translated?.length ?? 0);
    return (
      unkept.length >= MAX_UNKEPT ||
      unkept.reduce((sum, item) => sum + length(item), 0) >= MAX_UNKEPT_CHARACTERS
    );
  }

  return {
    /** Whether the service has sentences of this meeting. */
    get hasSaved() {
      return hasSaved;
    },
    /** What the service doesn't have yet, as far as it belongs to what is being said. */
    get tail() {
      return pending.filter(({ isBackfilled }) => !isBackfilled).map(({ segment }) => segment);
    },
    /** Takes over what an earlier page of this meeting could not send any more. */
    async restore(): Promise<NewTranscriptSegment[]> {
      const kept = (await journal?.read()) ?? [];
      pending.unshift(...kept.map((segment) => ({ segment, isBackfilled: true, isKept: true })));
      nextSeq = Math.max(nextSeq, ...kept.map(({ seq }) => seq + 1));
      return kept;
    },
    /** The recording has been claimed, and the service has sentences up to this number. */
    continueFrom(seq: number): void {
      nextSeq = Math.max(nextSeq, seq);
      if (seq > 0) hasSaved = true;
    },
    /** Others have recorded meanwhile, and the service has sentences up to this number. */
    giveWay(seq: number): void {
      nextSeq = Math.max(nextSeq, seq);
      for (const item of pending) item.isNumberTaken ||= item.segment.seq < seq;
    },
    /** Numbers for sentences; those of sound that is transcribed later are taken in advance. */
    takeNumbers(count = 1): number {
      const first = nextSeq;
      nextSeq += count;
      return first;
    },
    add(final: LiveFinal): void {
      const item: PendingSegment = {
        segment: toSegment(final, final.seq),
        isBackfilled: final.backfilled === true,
      };
      pending.push(item);
      keep(item);
      keepWaiting();
      options.onChanged();
      report();
      if (pending.length >= FLUSH_COUNT) flushQuietly();
    },
    flushQuietly,
    async saveAll(): Promise<void> {
      await flushing?.catch(() => {});
      try {
        while (pending.length) await flush();
      } catch (cause) {
        throw new Error("transcript_save_failed", { cause });
      }
    },
    /** The service takes them more slowly than they come. */
    get isCrowded() {
      return pending.length >= CROWDED_PENDING;
    },
    /** Those that wait are sent from this computer, also when the page has gone. */
    get isKept() {
      return pending.every(({ isKept }) => isKept);
    },
    /** Something was said that they lack. */
    get isIncomplete() {
      return isIncomplete;
    },
    markIncomplete(): void {
      isIncomplete = true;
      options.onIncomplete();
    },
    /** Also of what is still to come. */
    dropTranslations(): void {
      isTranslated = false;
      for (const { segment } of pending) segment.text_translated = null;
    },
    /** Only `saveAll` sends from now on. */
    stopTimer: () => clearInterval(timer),
    /** Nobody waits any longer for what isn't saved. */
    close: () => journal?.close(),
  };
}

export type TranscriptSegments = ReturnType<typeof createTranscriptSegments>;
