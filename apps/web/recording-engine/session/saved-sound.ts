import type { ApiClient } from "@rurove/api-client/create-client";
import type { AudioPersistenceStatus } from "../audio-upload/audio-persistence-status";
import type { AudioRecordingUploader } from "../audio-upload/audio-recording-uploader";
import { createWordsShelf, type WordsShelf } from "../audio-upload/create-words-shelf";
import { openAudioRecording } from "../audio-upload/open-audio-recording";
import type { LiveRecordingOptions } from "../live-recording";
import type { PcmFrame } from "../pcm/pcm-frame";
import { readKeptSound, type StoredSound } from "../safekeeping/read-kept-sound";
import type { SoundNews } from "../safekeeping/sound-journal";
import { withinTime } from "./within-time";

const OPENING_MS = 3000;

/** The recording of the meeting's sound, for those who needn't know whether there is one. */
export function openSavedSound(
  client: ApiClient,
  {
    sessionId,
    recorderId,
    owner,
    saveAudio,
  }: Pick<LiveRecordingOptions, "sessionId" | "recorderId" | "owner" | "saveAudio">,
  onStatus: (status: AudioPersistenceStatus) => void,
) {
  let uploader: AudioRecordingUploader | null = null;
  /** Only where the sound isn't saved, and as long as some of it lacks its words. */
  let shelf: WordsShelf | null = null;
  let isGivenUp = false;
  let known: SoundNews = {};

  async function open(tooLate: AbortSignal): Promise<void> {
    const key = recorderId ?? crypto.randomUUID();
    // One that comes too late would say that it records.
    const report = (status: AudioPersistenceStatus) => tooLate.aborted || onStatus(status);
    const opened = await openAudioRecording(client, sessionId, key, report, owner);
    if (isGivenUp || tooLate.aborted) opened?.abort();
    else {
      uploader = opened;
      opened?.note(known);
    }
  }

  function forgetForWords(): void {
    shelf?.journal.forget();
    shelf = null;
  }

  return {
    /** Resolves when it is clear whether the sound is saved. The meeting doesn't wait long, and goes on without it. */
    ready: saveAudio
      ? withinTime(open, OPENING_MS, "audio_start_timed_out").catch(() =>
          onStatus({ state: "error", pendingBytes: 0, missingSamples: 0 }),
        )
      : Promise.resolve(),
    get isOpen(): boolean {
      return uploader !== null;
    },
    append: ({ pcm, startMs }: PcmFrame, epoch: number): void => uploader?.append(pcm, startMs, epoch),
    boundary: (): void => uploader?.boundary(),
    /** Nothing can take these now, and they must outlast the page's memory. */
    keepForWords(frames: readonly PcmFrame[]): void {
      if (uploader || !owner) return;
      if (!shelf) {
        shelf = createWordsShelf(owner, sessionId, recorderId ?? crypto.randomUUID());
        shelf.journal.note(known);
      }
      for (const frame of frames) shelf.append(frame);
    },
    /** Everything has its words, or will never have them. */
    forgetForWords,
    /** What this computer's disk has of it from the given time on, without a hole. */
    storedFrom(startMs: number): StoredSound | null {
      const journal = uploader?.journal ?? shelf?.journal;
      const endMs = journal?.heldUntilMs(startMs) ?? 0;
      if (!journal || endMs <= startMs) return null;
      return { startMs, endMs, read: (from, until) => readKeptSound(journal.place, from, until) };
    },
    /** In case the page is killed: another one may go on with it. */
    note(news: SoundNews): void {
      known = { ...known, ...news };
      uploader?.note(news);
      shelf?.journal.note(news);
    },
    async finish(durationMs: number): Promise<void> {
      await uploader?.finish(durationMs);
    },
    abort(): void {
      isGivenUp = true;
      uploader?.abort();
      forgetForWords();
    },
    /** Leaves it to a later page. */
    leave(): void {
      isGivenUp = true;
      uploader?.leave();
      shelf?.journal.close();
      shelf = null;
    },
  };
}

export type SavedSound = ReturnType<typeof openSavedSound>;
