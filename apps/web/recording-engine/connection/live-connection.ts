import { speakerInEpoch } from "../../transcript/speakers/speaker-epoch";
import type { LiveFinal } from "../live-recording";
import { dominantLanguage } from "../monitors/dominant-language";
import { PunctuationMonitor } from "../monitors/punctuation-monitor";
import { RecognitionStallMonitor } from "../monitors/recognition-stall-monitor";
import { TranslationScriptMonitor } from "../monitors/translation-script-monitor";
import { BYTES_PER_MS, type PcmFrame } from "../pcm/pcm-frame";
import { SentPcmClock } from "../pcm/sent-pcm-clock";
import { RecognitionClient, type RecognitionHandlers } from "../recognition/recognition-client";
import type { RecognitionTranslation } from "../recognition/recognition-config";
import type { Utterance } from "../recognition/recognition-token";

/** Sound that has gathered goes no faster than the service can take it. */
const MAX_BUFFERED_BYTES = 128_000;
const MAX_LAG_MS = 20_000;

/** With the speakers and the times of the meeting. */
export type Said = Omit<LiveFinal, "seq">;

export interface ConnectionListener
  extends Pick<RecognitionHandlers, "onInterim" | "onInterimDrafts" | "onTranslationDrafts" | "onStatus"> {
  onFinal(said: Said, draftId?: string): void;
  /** It has ended, and nobody had asked for that. */
  onLost(): void;
}

interface Options {
  epoch: number;
  openedAt: number;
  translation: RecognitionTranslation | undefined;
  settingsVersion: number;
  /** It replaces one that had become bad. */
  isRenewed: boolean;
}

/** One connection to the speech service: what it says is told as the meeting knows it, with what tells whether it is well. */
export function createLiveConnection({ epoch, openedAt, translation, settingsVersion, isRenewed }: Options) {
  /** Its words count as long as somebody listens. */
  let listener: ConnectionListener | null = null;
  const clock = new SentPcmClock(epoch);
  const punctuation = new PunctuationMonitor();
  const script = new TranslationScriptMonitor(translation);
  const stall = new RecognitionStallMonitor(translation !== undefined);
  let answers = 0;

  const speakerKey = (speaker: string) => speakerInEpoch(speaker, epoch);
  const draftKey = (id: string) => (epoch > 1 ? `r${epoch}:${id}` : id);
  const inMeeting = (utterance: Utterance): Said => ({
    ...utterance,
    speaker: speakerKey(utterance.speaker),
    ...(clock.map(utterance.tStartMs, utterance.tEndMs) ?? { tStartMs: null, tEndMs: understoodMs() }),
    ...(isRenewed && { autoRenewed: true }),
  });

  /** By then all is over that was ever handed over: without an end a sentence would be taken for one still to be heard. */
  const understoodMs = () => {
    const point =
      client.finalizedMs === null ? null : clock.sessionMs(Math.min(client.finalizedMs, clock.sentMs));
    return point && Math.round(point);
  };

  const lost = () => {
    if (!client.isEnding) listener?.onLost();
  };
  const client = new RecognitionClient({
    onTokens(tokens) {
      answers += 1;
      for (const token of tokens) {
        punctuation.add(token);
        stall.add(token);
      }
    },
    onInterim: (text, speaker) => listener?.onInterim?.(text, speakerKey(speaker)),
    onInterimDrafts: (drafts) =>
      listener?.onInterimDrafts?.(
        drafts.map(({ text, speaker }) => ({ text, speaker: speakerKey(speaker) })),
      ),
    onTranslationDrafts: (drafts) =>
      listener?.onTranslationDrafts?.(
        drafts.map((draft) => ({ ...draft, id: draftKey(draft.id), speaker: speakerKey(draft.speaker) })),
      ),
    onFinal(utterance, draftId) {
      script.add({
        source: utterance.text,
        translated: utterance.translated,
        language: dominantLanguage(utterance.sourceLanguageDurations),
      });
      listener?.onFinal(inMeeting(utterance), draftId && draftKey(draftId));
    },
    onStatus(status) {
      const isEnd = status === "error" || status === "disconnected";
      if (isEnd && client.isEnding) return;
      listener?.onStatus?.(status);
      if (isEnd) lost();
    },
    onError: lost,
  });

  /** How much sound is on its way to words. */
  const lagMs = () => (client.finalizedMs === null ? 0 : Math.max(0, clock.sentMs - client.finalizedMs));

  return {
    client,
    clock,
    punctuation,
    script,
    stall,
    openedAt,
    settingsVersion,
    /** How often it has said anything. It does so all the time, also while nobody speaks. */
    get answers(): number {
      return answers;
    },
    lagMs,
    /** Without what still waits on this computer. */
    deliveredMs: (): number => clock.sentMs - client.bufferedBytes / BYTES_PER_MS,
    /** Whether it can take sound faster than it is spoken; `forced`: however far the service is behind. */
    keepsUp: (forced: boolean): boolean =>
      client.bufferedBytes <= MAX_BUFFERED_BYTES && (forced || lagMs() <= MAX_LAG_MS),
    /** False when it takes no more. */
    send({ pcm, samples, startMs }: PcmFrame): boolean {
      if (!client.sendAudio(pcm)) return false;
      clock.append(samples, startMs);
      return true;
    },
    /** What it has understood and not handed over yet. */
    waiting: (): Said[] => client.waiting.map(inMeeting),
    listen(next: ConnectionListener): void {
      listener = next;
    },
    /** Its last words are handed over first. */
    end(): void {
      client.abort();
      listener = null;
    },
  };
}

export type LiveConnection = ReturnType<typeof createLiveConnection>;
