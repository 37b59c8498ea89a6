import { randomBytes } from "node:crypto";
import type { RawData, WebSocket } from "ws";
import { z } from "zod";
import { ENGLISH_SCRIPT, JAPANESE_SCRIPT, type ScriptLine } from "../example/speech-script";
import { refuseOthers } from "../rules/recorder-lease";
import { ownMeeting } from "../rules/rights";
import { graceTime, requireGrace } from "../rules/transcription-time";
import { readBody } from "../server/read-body";
import { conflict } from "../server/refusal";
import type { Resource, Service } from "../service";
import { createRecognition, type RecognitionResult } from "../speech/create-recognition";
import { sentenceOf } from "../speech/sentences";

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
  /** New sockets fail to open for so long. */
  refuse_ms: z.number().nonnegative().optional(),
  /** Sockets fall silent while audio goes on coming. */
  stall: z.boolean().optional(),
  /** The latest socket reports this error and closes. */
  error_code: z.number().int().optional(),
  finish_delay_ms: z.number().nonnegative().optional(),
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
        text: z.string().min(1),
        translations: z.record(z.string(), z.string()).default({}),
      }),
    )
    .min(1)
    .optional(),
});
type Lever = z.infer<typeof leverSchema>;

/** The speech recognition that the application talks to directly, with a key that the service gives for one connection. */
export function createSpeech(service: Service): Resource {
  const { store } = service;
  /** Meeting by unused key. */
  const keys = new Map<string, string>();
  /** How many sentences were said in each meeting, over all its sockets: a renewed one goes on where the old one was. */
  const said = new Map<string, number>();
  const open = new Map<WebSocket, { meeting: string; bytes: number }>();
  let opened = 0;
  let lever: Lever = {};
  let refusedUntil = 0;
  let next: Lever = {};

  const scriptFor = ({ language_hints }: Configuration): { language: string; lines: ScriptLine[] } => {
    const language = language_hints.find((hint) => hint === "ja" || hint === "en") ?? "ja";
    const lines = lever.script?.map((line) => ({ ...line, at: 0 }));
    return { language, lines: lines ?? (language === "en" ? ENGLISH_SCRIPT : JAPANESE_SCRIPT) };
  };

  const nextSentence = (meeting: string, config: Configuration) => {
    const { language, lines } = scriptFor(config);
    const count = said.get(meeting) ?? 0;
    said.set(meeting, count + 1);
    const line = lines[count % lines.length] as ScriptLine;
    const text = lever.no_marks ? line.text.replace(/[、。，．,.!?！？]/g, "") : line.text;
    const sentence = sentenceOf({ ...line, text }, language, config.translation);
    if (lever.no_translation && sentence.translation) sentence.translation.text = "";
    return sentence;
  };

  const fail = (socket: WebSocket, error_code: number, error_message: string): void => {
    socket.send(JSON.stringify({ error_code, error_message }));
    socket.close(1000);
  };

  const connect = (socket: WebSocket): void => {
    let recognition: ReturnType<typeof createRecognition> | null = null;

    const configure = (text: string): void => {
      const config = configuration.safeParse(parseJson(text)).data;
      const meeting = config && keys.get(config.api_key);
      if (!config || !meeting) {
        fail(socket, config ? 401 : 400, config ? "Unknown or used key" : "Malformed configuration");
        return;
      }
      keys.delete(config.api_key);
      opened += 1;
      open.set(socket, { meeting, bytes: 0 });
      recognition = createRecognition(() => nextSentence(meeting, config));
      disturb(socket, next);
      next = {};
    };

    const send = (results: RecognitionResult[]): void => {
      if (lever.stall) return;
      for (const result of results) socket.send(JSON.stringify(result));
    };

    const finish = (): void => {
      if (!recognition) return;
      send([recognition.finish()]);
      service.later(lever.finish_delay_ms ?? 0, () => socket.send(JSON.stringify({ finished: true })));
    };

    socket.on("message", (data: RawData, isBinary: boolean) => {
      const message = data as Buffer;
      const state = open.get(socket);
      if (isBinary) {
        if (!recognition || !state) return fail(socket, 400, "Audio before the configuration");
        state.bytes += message.length;
        send(recognition.hear(message));
      } else if (!recognition) {
        configure(message.toString());
      } else if (message.length === 0) {
        finish();
      }
    });
    socket.on("close", () => open.delete(socket));
  };

  /** What a lever does to one socket: the latest, or the next one to open. */
  const disturb = (socket: WebSocket, { close, error_code, deny_translation }: Lever): void => {
    const meeting = store.meetings.get(open.get(socket)?.meeting ?? "");
    if (deny_translation && meeting) meeting.translation_denied = true;
    if (error_code !== undefined) fail(socket, error_code, "Reported by a lever");
    if (close === BROKEN) socket.terminate();
    else if (close !== undefined) socket.close(close);
  };

  const pull = ({ refuse_ms, close, error_code, deny_translation, ...lasting }: Lever): void => {
    lever = { ...lever, ...lasting };
    if (refuse_ms !== undefined) refusedUntil = Date.now() + refuse_ms;
    const latest = [...open.keys()].findLast(({ readyState, OPEN }) => readyState === OPEN);
    const once = { close, error_code, deny_translation };
    if (latest) disturb(latest, once);
    else next = once;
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
        const meeting = ownMeeting(store, member, body.session_id);
        if (meeting.status !== "recording") throw conflict();
        if (body.recorder_id) {
          refuseOthers(meeting, body.recorder_id);
          if (body.expected_epoch !== meeting.recorder.epoch) throw conflict();
        }
        requireGrace(member);
        if (next.deny_translation) meeting.translation_denied = true;

        const api_key = randomBytes(24).toString("base64url");
        keys.set(api_key, meeting.id);
        return c.json({
          api_key,
          websocket_url: service.origin.replace(/^http/, "ws") + PATH,
          translation_allowed: !meeting.translation_denied && !service.incidents.has("translation"),
          ...graceTime(member),
        });
      });
    },

    socket: { path: PATH, accepts: () => Date.now() >= refusedUntil, connect },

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
