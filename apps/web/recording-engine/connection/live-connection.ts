import type { RenewalReason } from "@rurove/api-client/resources/recording";
import { translationRequestFields } from "../../languages/translation-setting";
import { speakerInEpoch } from "../../transcript/speakers/speaker-epoch";
import { dominantLanguage } from "../monitors/dominant-language";
import { PunctuationMonitor } from "../monitors/punctuation-monitor";
import { RecognitionStallMonitor } from "../monitors/recognition-stall-monitor";
import { TranslationScriptMonitor } from "../monitors/translation-script-monitor";
import { SentPcmClock } from "../pcm/sent-pcm-clock";
import { RecognitionClient } from "../recognition/recognition-client";
import type { Utterance } from "../recognition/recognition-token";
import type { Engine } from "../session/engine";
import type { WaitingSegment } from "../session/transcript-segments";
import { queueFinal, toSegment } from "./queue-final";

/** One connection to the speech service, with what tells when its words were said and whether it is well. */
export interface LiveConnection {
  readonly client: RecognitionClient;
  readonly clock: SentPcmClock;
  readonly epoch: number;
  readonly punctuation: PunctuationMonitor;
  readonly script: TranslationScriptMonitor;
  readonly stall: RecognitionStallMonitor;
  /** What it says counts while this is the engine's token; null until it takes over from another one. */
  token: number | null;
  openedAt: number;
  hasFailed: boolean;
  /** The engine ends it itself: that is no failure. */
  isClosing: boolean;
  /** What it has understood and not handed over yet. */
  waiting(): WaitingSegment[];
}

/** Its last words are handed over first, and count if it was the live one. */
export function abortConnection(connection: LiveConnection | null): void {
  if (!connection) return;
  connection.isClosing = true;
  connection.client.abort();
}

/** How much sound is on its way to words. */
export const recognitionLagMs = ({ client, clock }: Pick<LiveConnection, "client" | "clock">): number =>
  client.finalizedMs === null ? 0 : Math.max(0, clock.sentMs - client.finalizedMs);

/** `renewal`: why it replaces another one. */
export function createLiveConnection(
  engine: Engine,
  token: number | null,
  renewal?: RenewalReason,
): LiveConnection {
  const { handlers } = engine;
  const { epoch } = engine.lease;
  const speakerKey = (speaker: string) => speakerInEpoch(speaker, epoch);
  const draftKey = (id: string) => (epoch > 1 ? `r${epoch}:${id}` : id);
  const inMeeting = (utterance: Utterance): Utterance => ({
    ...utterance,
    speaker: speakerKey(utterance.speaker),
    ...(connection.clock.map(utterance.tStartMs, utterance.tEndMs) ?? { tStartMs: null, tEndMs: null }),
  });
  const isCurrent = () => connection.token === engine.token;
  const { translation } = translationRequestFields(engine.translation, true);

  function lost(): void {
    connection.hasFailed = true;
    if (isCurrent() && !connection.isClosing && !engine.isRenewing) engine.events.connectionLost();
  }

  function onFinal(utterance: Utterance, draftId?: string): void {
    connection.script.add({
      source: utterance.text,
      translated: utterance.translated,
      language: dominantLanguage(utterance.sourceLanguageDurations),
    });
    if (!isCurrent()) return;
    const said = inMeeting(utterance);
    const id = draftId && draftKey(draftId);
    engine.interimDrafts = engine.interimDrafts.filter((draft) => draft.speaker !== said.speaker);
    engine.translationDrafts = engine.translationDrafts.filter((draft) => draft.id !== id);
    queueFinal(
      engine,
      {
        ...said,
        seq: engine.segments.takeNumbers(),
        ...(renewal && { autoRenewed: true }),
      },
      id,
    );
  }

  const connection: LiveConnection = {
    client: new RecognitionClient({
      onTokens(tokens) {
        for (const token of tokens) {
          connection.punctuation.add(token);
          connection.stall.add(token);
        }
      },
      onInterim: (text, speaker) => isCurrent() && handlers.onInterim(text, speakerKey(speaker)),
      onInterimDrafts(drafts) {
        if (!isCurrent()) return;
        engine.interimDrafts = drafts.map(({ text, speaker }) => ({ text, speaker: speakerKey(speaker) }));
        engine.draft.notify();
        handlers.onInterimDrafts?.(engine.interimDrafts);
      },
      onTranslationDrafts(drafts) {
        if (!isCurrent()) return;
        engine.translationDrafts = drafts.map((draft) => ({
          ...draft,
          id: draftKey(draft.id),
          speaker: speakerKey(draft.speaker),
        }));
        engine.draft.notify();
        handlers.onTranslationDrafts?.(engine.translationDrafts);
      },
      onFinal,
      onStatus(status) {
        const isEnd = status === "error" || status === "disconnected";
        if (isCurrent() && !(isEnd && (connection.isClosing || engine.isRenewing))) handlers.onStatus(status);
        if (isEnd) lost();
      },
      onError: lost,
    }),
    clock: new SentPcmClock(epoch),
    epoch,
    punctuation: new PunctuationMonitor(),
    script: new TranslationScriptMonitor(translation),
    stall: new RecognitionStallMonitor(translation !== undefined),
    token,
    openedAt: engine.clock.now(),
    hasFailed: false,
    isClosing: false,
    waiting: () => connection.client.waiting.map((utterance) => toSegment(engine, inMeeting(utterance))),
  };
  return connection;
}
