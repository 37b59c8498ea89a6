import { randomBytes } from "node:crypto";
import { setTimeout as sleep } from "node:timers/promises";
import type { getRecognitionKey } from "@rurove/api-client/resources/recording";
import { LOCALES } from "@rurove/desktop-contract/paths";
import { oneOf } from "@rurove/desktop-contract/record";
import type { RawData, WebSocket } from "ws";
import { z } from "zod";
import { refuseOthers } from "../../rules/recording/recorder-lease";
import { graceTime, requireGrace } from "../../rules/recording/transcription-time";
import { recordedMeeting } from "../../rules/rights";
import { readBody } from "../../server/read-body";
import { conflict } from "../../server/refusal";
import type { AnswerTo, Resource, Service } from "../../service";
import {
  createRecognition,
  type RecognitionResult,
  type SpokenSentence,
} from "../../speech/create-recognition";
import { heardSound } from "../../speech/heard-sound";
import { conversation, sentenceOf } from "../../speech/sentences";
import type { ScriptLine } from "../../speech/speech-script";
import { lineOfTone } from "../../speech/tones";
import { copyOf } from "../../store/observed-row";

const PATH = "/speech";

const configuration = z.object({
  api_key: z.string(),
  language_hints: z.array(z.string()).default([]),
  translation: z
    .discriminatedUnion("type", [
      z.object({ type: z.literal("one_way"), target_language: z.string() }),
      z.object({ type: z.literal("two_way"), language_a: z.string(), language_b: z.string() }),
    ])
    .optional(),
});
type Configuration = z.infer<typeof configuration>;

/** Never sent: it is what the other side reads when a connection breaks without a word. */
const BROKEN = 1006;

const leverSchema = z.object({
  /** Closes the latest socket with this code; with 1006 the connection just breaks. */
  close: z
    .union([z.literal([1000, 1001, 1002, 1003, BROKEN, 1008, 1011, 1012, 1013]), z.int().min(3000).max(4999)])
    .optional(),
  /** The latest socket reports this error and closes. */
  error_code: z.number().int().optional(),
  /** The latest socket falls silent while audio goes on coming, or "always" every one; false ends it. */
  stall: z.union([z.boolean(), z.literal("always")]).optional(),
  /** New sockets fail to open for so long. */
  refuse_ms: z.number().nonnegative().optional(),
  /** New sockets take so long to open. */
  open_delay_ms: z.number().nonnegative().optional(),
  /** Every message comes so much later. */
  lag_ms: z.number().nonnegative().optional(),
  finish_delay_ms: z.number().nonnegative().optional(),
  /** On new sockets people say so many times as much: hours of talk in minutes. */
  speed: z.number().min(1).max(100).optional(),
  /** Speech without punctuation. */
  no_marks: z.boolean().optional(),
  no_translation: z.boolean().optional(),
  /** Translation is refused for the recording of the latest socket, or for the next one. */
  deny_translation: z.boolean().optional(),
  /** Said instead of the example meeting, by every socket from now on. */
  script: z
    .array(
      z.object({
        speaker: z.string().default("1"),
        language: z.string().optional(),
        text: z.string().min(1),
        translations: z.record(z.string(), z.string()).default({}),
      }),
    )
    .min(1)
    .optional(),
  /**
   * The pitch of a tone tells which line of the script is said, so that the same sound always gives the same words.
   * Between two tones there must be 1.2 s of silence.
   */
  tones: z.boolean().optional(),
});
type Lever = z.infer<typeof leverSchema>;

interface Connection {
  meeting: string;
  bytes: number;
  isStalled: boolean;
}

/** The speech recognition that the application talks to directly, with a key that the service gives for one connection. */
export function createSpeech(service: Service): Resource {
  const { store } = service;
  const keys = new Map<string, { meeting: string; epoch: number }>();
  /** How many sentences were said in each meeting, over all its sockets: a renewed one goes on where the old one was. */
  const said = new Map<string, number>();
  const open = new Map<WebSocket, Connection>();
  let opened = 0;
  let lever: Lever = {};
  let refusedUntil = 0;
  let next: Lever = {};

  const scriptFor = (meetingId: string, { language_hints, translation }: Configuration): ScriptLine[] => {
    const meeting = store.meetings.get(meetingId);
    const organisation = store.organisations.get(meeting?.org_id ?? "");
    const usual =
      [...language_hints, meeting?.stt_language, organisation?.locale].find((language) =>
        oneOf(language, LOCALES),
      ) ?? "ja";
    return (
      lever.script?.map((line) => ({ ...line, language: line.language ?? usual, at: 0 })) ??
      conversation(usual, translation)
    );
  };

  const nextSentence = (meeting: string, config: Configuration, beginning: Buffer): SpokenSentence | null => {
    const lines = scriptFor(meeting, config);
    const count = said.get(meeting) ?? store.meetings.get(meeting)?.transcript.segments.length ?? 0;
    const number = lever.tones ? lineOfTone(beginning) : count;
    if (number === null) return null;
    said.set(meeting, count + 1);
    const line = lines[number % lines.length] as ScriptLine;
    const text = lever.no_marks ? line.text.replace(/[、。，．,.!?！？]/g, "") : line.text;
    const sentence = sentenceOf({ ...line, text }, config.translation);
    if (lever.no_translation && sentence.translation) sentence.translation.text = "";
    // One tone is one sentence, however long it lasts.
    return lever.tones ? { ...sentence, ms: Number.POSITIVE_INFINITY } : sentence;
  };

  const fail = (socket: WebSocket, error_code: number, error_message: string): void => {
    socket.send(JSON.stringify({ error_code, error_message }));
    socket.close(1000);
  };

  const connect = (socket: WebSocket): void => {
    let recognition: ReturnType<typeof createRecognition> | null = null;
    let keep = (_: Buffer): void => {};

    const configure = (text: string): void => {
      const config = configuration.safeParse(parseJson(text)).data;
      const key = config && keys.get(config.api_key);
      if (!config || !key) {
        fail(socket, config ? 401 : 400, config ? "Unknown or used key" : "Malformed configuration");
        return;
      }
      keys.delete(config.api_key);
      opened += 1;
      open.set(socket, { meeting: key.meeting, bytes: 0, isStalled: lever.stall === "always" });
      keep = heardSound(service.filesFolder, key.meeting).begin(key.epoch);
      recognition = createRecognition((beginning) => nextSentence(key.meeting, config, beginning), lever);
      disturb(socket, next);
      next = {};
    };

    const send = (...messages: (RecognitionResult | { finished: true })[]): void => {
      if (open.get(socket)?.isStalled) return;
      for (const message of messages) {
        const text = JSON.stringify(message);
        if (lever.lag_ms) service.later(lever.lag_ms, () => socket.send(text));
        else socket.send(text);
      }
    };

    const finish = (): void => {
      if (!recognition) return;
      send(recognition.finish());
      service.later(lever.finish_delay_ms ?? 0, () => send({ finished: true }));
    };

    socket.on("message", (data: RawData, isBinary: boolean) => {
      const message = data as Buffer;
      const state = open.get(socket);
      if (isBinary) {
        if (!recognition || !state) return fail(socket, 400, "Audio before the configuration");
        state.bytes += message.length;
        keep(message);
        send(...recognition.hear(message));
      } else if (!recognition) {
        configure(message.toString());
      } else if (message.length === 0) {
        finish();
      }
    });
    socket.on("close", () => open.delete(socket));
  };

  /** What a lever does to one socket: the latest, or the next one to open. */
  const disturb = (socket: WebSocket, { close, error_code, stall, deny_translation }: Lever): void => {
    const connection = open.get(socket);
    const meeting = store.meetings.get(connection?.meeting ?? "");
    if (deny_translation && meeting) meeting.translation_denied = true;
    if (stall && connection) connection.isStalled = true;
    if (error_code !== undefined) fail(socket, error_code, "Reported by a lever");
    if (close === BROKEN) socket.terminate();
    else if (close !== undefined) socket.close(close);
  };

  const pull = ({ refuse_ms, close, error_code, deny_translation, ...lasting }: Lever): void => {
    lever = { ...lever, ...lasting };
    if (refuse_ms !== undefined) refusedUntil = Date.now() + refuse_ms;
    if (lasting.stall === false || lasting.stall === "always") {
      for (const connection of open.values()) connection.isStalled = lasting.stall === "always";
    }
    const latest = [...open.keys()].findLast(({ readyState, OPEN }) => readyState === OPEN);
    const once = { close, error_code, deny_translation, stall: lasting.stall };
    if (latest) disturb(latest, once);
    // A copy is without the fields that nobody gave.
    else next = { ...next, ...copyOf(once) };
  };

  const accepts = async (): Promise<boolean> => {
    if (lever.open_delay_ms) await sleep(lever.open_delay_ms);
    return Date.now() >= refusedUntil;
  };

  return {
    start() {
      for (const socket of open.keys()) socket.terminate();
      keys.clear();
      said.clear();
      opened = 0;
      lever = {};
      refusedUntil = 0;
      next = {};
    },

    routes(api) {
      api.post("/stt/temp-key", async (c) => {
        const { member } = c.var;
        const body = await readBody(
          c,
          z.object({
            session_id: z.string(),
            recorder_id: z.string().optional(),
            expected_epoch: z.number().int().optional(),
          }),
        );
        const meeting = recordedMeeting(store, member, body.session_id);
        if (meeting.status !== "recording") throw conflict();
        if (body.recorder_id) {
          refuseOthers(meeting, body.recorder_id);
          if (body.expected_epoch !== meeting.recorder.epoch) throw conflict();
        }
        requireGrace(member);
        // An incident keeps new recordings from being translated; a running one goes on as it began.
        const begins = meeting.recorder.epoch <= 1;
        if (next.deny_translation || (begins && service.incidents.has("translation")))
          meeting.translation_denied = true;

        const api_key = randomBytes(24).toString("base64url");
        keys.set(api_key, { meeting: meeting.id, epoch: meeting.recorder.epoch });
        return c.json<AnswerTo<typeof getRecognitionKey>>({
          api_key,
          websocket_url: service.speechOrigin + PATH,
          translation_allowed: !meeting.translation_denied,
          ...graceTime(member, meeting),
        });
      });
    },

    socket: { path: PATH, accepts, connect },

    levers(control) {
      control.post("/speech", async (c) => {
        pull(await readBody(c, leverSchema));
        return c.json({});
      });
      control.get("/state", (c) =>
        c.json({
          sockets: { open: open.size, opened, bytes: [...open.values()].map(({ bytes }) => bytes) },
          leases: store.meetings
            .where(({ status }) => status === "recording")
            .map(({ id, recorder }) => ({ id, ...recorder })),
          flows: store.flows
            .all()
            .map(({ id, purpose, state, expires_at }) => ({ id, purpose, state, expires_at })),
        }),
      );
    },
  };
}

const parseJson = (text: string): unknown => {
  try {
    return JSON.parse(text);
  } catch {
    return null;
  }
};
