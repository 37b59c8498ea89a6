import type { LiveDraft } from "@rurove/api-client/resources/live-draft";
import type { Context, Hono } from "hono";
import { z } from "zod";
import { exampleVoices } from "../../audio/example-voices";
import { wavFile } from "../../audio/wav";
import { foundSegment } from "../../rules/transcript/found-segment";
import { newSegment } from "../../rules/transcript/new-segment";
import { readBody } from "../../server/read-body";
import { forbidden, found } from "../../server/refusal";
import type { Env } from "../../service";
import { speakingTime } from "../../speech/speaking-time";
import { SECOND } from "../../store/clock";
import type { Share } from "../../store/records/shares";
import type { Visit } from "./share-visits";

/** A draft is read aloud a little later than it was shown. */
const DRAFT_LIFE_MS = 30 * SECOND;

export const canBeReadAloud = ({ kind }: Share): boolean => kind === "live";

/** Listeners set their blanks otherwise, and have a sentence read in pieces. */
const lettersOf = (text: string | null): string => text?.replace(/\s+/g, "") ?? "";

const textsOf = ({ tail, interim, translation }: LiveDraft): (string | null)[] => [
  ...tail.flatMap(({ text_original, text_translation }) => [text_original, text_translation]),
  ...interim.map(({ text }) => text),
  ...translation.flatMap(({ source, translated }) => [source, translated]),
];

/** Reads sentences aloud to listeners, and nothing that they haven't been shown: a voice costs money, and is believed. */
export function createSharedSpeech(visitTranscript: (c: Context<Env>) => Visit) {
  /** By meeting, what was on its way into the transcript a moment ago */
  const drafts = new Map<string, { letters: string; until: number }[]>();
  const recent = (id: string) => (drafts.get(id) ?? []).filter(({ until }) => until > Date.now());

  return {
    /** Listeners of that meeting are shown a draft. */
    remember(meetingId: string, draft: LiveDraft): void {
      const until = Date.now() + DRAFT_LIFE_MS;
      const shown = textsOf(draft).map((text) => ({ letters: lettersOf(text), until }));
      drafts.set(meetingId, [...recent(meetingId), ...shown]);
    },

    routes(api: Hono<Env>, base: string): void {
      api.post(`${base}/speech`, async (c) => {
        const { share, meeting, transcript } = visitTranscript(c);
        if (!canBeReadAloud(share)) throw forbidden();
        const { text, seq } = await readBody(
          c,
          z.object({ text: z.string().max(2000).optional(), seq: z.number().int().optional() }),
        );
        const sentences = transcript.segments.filter(({ cut }) => !cut).map(foundSegment);
        const said = text ?? found(sentences.find((sentence) => sentence.seq === seq)).text_original;
        const letters = lettersOf(said);
        const isShown =
          sentences.some(({ text_original, text_translation }) =>
            [text_original, text_translation].some((one) => lettersOf(one).includes(letters)),
          ) || recent(meeting.id).some((draft) => draft.letters.includes(letters));
        if (!letters || !isShown) throw forbidden();

        const t_end_ms = speakingTime(said);
        const segment = newSegment({ seq: 0, speaker_key: "1", text_ja: said, t_start_ms: 0, t_end_ms });
        const file = wavFile(exampleVoices([segment], t_end_ms * 32));
        return c.body(new Uint8Array(await file.read(0, file.length)), 200, { "content-type": "audio/wav" });
      });
    },

    forget: () => drafts.clear(),
  };
}
