import type { ApiClient } from "@rurove/api-client/create-client";
import { abortAudioRecording } from "@rurove/api-client/resources/audio-recordings";
import { sleep } from "../../service/try-again";
import type { AudioPersistenceStatus } from "../audio-upload/audio-persistence-status";
import {
  type AudioRecordingUploader,
  createAudioRecordingUploader,
} from "../audio-upload/audio-recording-uploader";
import { createWordsShelf, type WordsShelf } from "../audio-upload/create-words-shelf";
import { openAudioRecording } from "../audio-upload/open-audio-recording";
import { createPartBuffer } from "../audio-upload/part-buffer";
import { untilSent } from "../audio-upload/until-sent";
import type { LiveRecordingOptions } from "../live-recording";
import type { PcmFrame } from "../pcm/pcm-frame";
import { readKeptSound, type StoredSound } from "../safekeeping/read-kept-sound";
import { createSoundJournal, type SoundNews } from "../safekeeping/sound-journal";
import { isPassing } from "./failures";
import { retryDelay } from "./retry-delay";

/** A recording that takes longer to open is worth telling. */
const OPENING_MS = 3000;
const LONGEST_RETRY_MS = 60_000;

/**
 * The recording of the meeting's sound, for those who needn't know whether there is one. Nobody waits until the service
 * has opened it: what is said meanwhile is held, and is its beginning.
 */
export function openSavedSound(
  client: ApiClient,
  {
    sessionId,
    recorderId,
    owner,
    saveAudio,
  }: Pick<LiveRecordingOptions, "sessionId" | "recorderId" | "owner" | "saveAudio">,
  onStatus: (status: AudioPersistenceStatus) => void,
  /** Nothing but the page's memory has what is being said. */
  onUnkept: (isUnkept: boolean) => void,
) {
  const key = recorderId ?? crypto.randomUUID();
  let known: SoundNews = {};
  /** Until it is clear whether there is a recording. */
  let held = saveAudio ? holdSound() : null;
  let uploader: AudioRecordingUploader | null = null;
  /** Only where the sound isn't saved, and as long as some of it lacks its words. */
  let shelf: WordsShelf | null = null;
  /** Somebody may still read what is on the disk. */
  let lacksWords = false;
  let isUnkept = false;
  let opening: Promise<void> | null = null;
  /** The page has been told that it isn't there yet. */
  let isSlow = false;
  /** Nobody wants what the service may still open. */
  let isDropped = false;
  /** The last words of a connection may come after everybody has gone. */
  let isClosed = false;

  if (held) {
    setTimeout(tellSlow, OPENING_MS);
    void keepOpening();
  }

  function createJournal() {
    const place = { recordingId: crypto.randomUUID(), idempotencyKey: key, sessionId };
    return owner ? createSoundJournal(owner, place) : null;
  }

  function holdSound() {
    const journal = createJournal();
    journal?.note({ isUndecided: true });
    return { journal, buffer: createPartBuffer(journal) };
  }

  function tellHeld(): void {
    if (!held || !isSlow) return;
    const { heldBytes, missingSamples } = held.buffer;
    onStatus({ state: "error", pendingBytes: heldBytes, missingSamples });
  }

  function tellSlow(): void {
    isSlow = true;
    tellHeld();
  }

  async function keepOpening(): Promise<void> {
    for (let failures = 1; held; failures += 1) {
      await open().catch(tellSlow);
      if (held) await sleep(retryDelay(failures, LONGEST_RETRY_MS));
    }
  }

  /** Fails only when it may succeed a little later. */
  function open(): Promise<void> {
    opening ??= decide().finally(() => {
      opening = null;
    });
    return opening;
  }

  async function decide(): Promise<void> {
    if (!held) return;
    try {
      const report = (status: AudioPersistenceStatus) => held && onStatus(status);
      const recording = await openAudioRecording(client, sessionId, key, report);
      if (recording && isDropped) await abortAudioRecording(client, recording.id);
      if (!held) return;
      if (!recording) return letGo();
      held.journal?.note({ isUndecided: false });
      uploader = createAudioRecordingUploader(client, recording, onStatus, held.journal, held.buffer);
      held = null;
    } catch (error) {
      if (isPassing(error)) throw error;
      if (!held) return;
      letGo();
      onStatus({ state: "error", pendingBytes: 0, missingSamples: 0 });
    }
  }

  /** There will be no recording. */
  function letGo(): void {
    if (held?.journal && lacksWords) shelf = createWordsShelf(held.journal, held.buffer);
    else held?.journal?.forget();
    held = null;
  }

  function forgetForWords(): void {
    lacksWords = false;
    shelf?.journal.forget();
    shelf = null;
    tellUnkept();
  }

  const currentJournal = () => (uploader ?? held ?? shelf)?.journal;

  function tellUnkept(): void {
    const journal = currentJournal();
    const isRefused = lacksWords && journal?.isRefusing === true;
    if (isRefused === isUnkept) return;
    isUnkept = isRefused;
    journal?.pledge(!isUnkept);
    onUnkept(isUnkept);
  }

  function putOnShelf(frames: readonly PcmFrame[]): void {
    if (held || uploader || isClosed) return;
    if (!shelf) {
      const journal = createJournal();
      if (!journal) return;
      journal.note(known);
      shelf = createWordsShelf(journal);
    }
    for (const frame of frames) shelf.append(frame);
  }

  return {
    /** Whether there is a recording, or may still be one. */
    get isExpected(): boolean {
      return held !== null || uploader !== null;
    },
    /** What the service lacks of it, or has no words for, lies on this computer: a later page can send it. */
    get isKept(): boolean {
      const saved = held?.buffer ?? uploader;
      if (saved) return saved.isKept;
      return shelf ? !shelf.journal.isRefusing : !lacksWords;
    },
    append({ pcm, startMs }: PcmFrame, epoch: number): void {
      if (held?.buffer.append(pcm, startMs, epoch)) tellHeld();
      uploader?.append(pcm, startMs, epoch);
    },
    boundary(): void {
      held?.buffer.seal();
      uploader?.boundary();
    },
    /** Nothing can take these now, and they must outlast the page's memory. */
    keepForWords(frames: readonly PcmFrame[]): void {
      lacksWords = true;
      putOnShelf(frames);
      tellUnkept();
    },
    /** Everything has its words, or will never have them. */
    forgetForWords,
    /** What this computer's disk has of it from the given time on, without a hole. */
    storedFrom(startMs: number): StoredSound | null {
      const journal = currentJournal();
      const endMs = journal?.heldUntilMs(startMs) ?? 0;
      if (!journal || endMs <= startMs) return null;
      lacksWords = true;
      return { startMs, endMs, read: (from, until) => readKeptSound(journal.place, from, until) };
    },
    /** In case the page is killed: another one may go on with it. */
    note(news: SoundNews): void {
      known = { ...known, ...news };
      held?.journal?.note(news);
      uploader?.note(news);
      shelf?.journal.note(news);
    },
    async finish(durationMs: number): Promise<void> {
      if (held) await untilSent(open);
      await uploader?.finish(durationMs);
    },
    abort(): void {
      isClosed = true;
      isDropped ||= held !== null;
      held?.journal?.forget();
      held = null;
      uploader?.abort();
      forgetForWords();
    },
    /** Leaves it to a later page. */
    leave(): void {
      isClosed = true;
      held?.journal?.close();
      held = null;
      uploader?.leave();
      shelf?.journal.close();
      shelf = null;
    },
  };
}

export type SavedSound = ReturnType<typeof openSavedSound>;
