import type { ApiClient } from "@rurove/api-client/create-client";
import { getRecognitionKey, type RecognitionKey } from "@rurove/api-client/resources/recording";
import { askAgain } from "../../service/ask-again";
import type { RecognitionSettings } from "../session/recognition-settings";
import type { RecorderAction, RecorderLease } from "../session/recorder-lease";
import type { SteadyClock } from "../session/steady-clock";
import { whileWanted } from "../session/while-wanted";
import { createLiveConnection, type LiveConnection } from "./live-connection";

interface Options {
  client: ApiClient;
  sessionId: string;
  recorderId: string | undefined;
  clock: SteadyClock;
  lease: RecorderLease;
  settings: RecognitionSettings;
}

interface Opening {
  claim(signal: AbortSignal): Promise<unknown>;
  /** What the recorder does once the connection is there. */
  action(): RecorderAction;
  /** Aborted when nobody needs the connection any more. */
  signal: AbortSignal;
  isRenewed?: boolean;
}

/** The way to a connection, whatever it is for: each needs a claim of the recorder and a key of its own. */
export function createConnectionOpener({ client, sessionId, recorderId, clock, lease, settings }: Options) {
  async function fetchKey(): Promise<RecognitionKey> {
    const key = await getRecognitionKey(client, {
      session_id: sessionId,
      ...(recorderId && { recorder_id: recorderId, expected_epoch: lease.epoch }),
    });
    lease.noteGrace(key);
    if (key.translation_allowed === false && settings.isTranslating) settings.revokeTranslation();
    return key;
  }

  /** The service reads the key on the open socket: after one that didn't open it is still good. */
  async function connect(
    key: RecognitionKey,
    signal: AbortSignal,
    isRenewed: boolean,
  ): Promise<LiveConnection> {
    const connection = createLiveConnection({
      epoch: lease.epoch,
      openedAt: clock.now(),
      translation: settings.translation,
      settingsVersion: settings.version,
      isRenewed,
    });
    return orEnd(connection, signal, () => connection.client.connect(settings.params(key)));
  }

  return async ({ claim, action, signal, isRenewed = false }: Opening): Promise<LiveConnection> => {
    /** The world may have moved on during every wait. */
    const step = async <Answer>(ask: () => Promise<Answer>): Promise<Answer> => {
      const answer = await ask();
      signal.throwIfAborted();
      lease.assertHeld();
      return answer;
    };
    signal.throwIfAborted();
    await step(() => claim(signal));
    // Whoever gives up waits for no slow answer: somebody else may need the recorder.
    const key = await step(() => whileWanted(signal, askAgain(fetchKey, signal)));
    await step(() => whileWanted(signal, settings.complete));
    const connection = await askAgain(() => connect(key, signal, isRenewed), signal);
    return orEnd(connection, signal, async () => {
      signal.throwIfAborted();
      lease.assertHeld();
      await step(() => askAgain(() => lease.post(action()), signal));
      if (!connection.client.open) throw new Error("recognition_interrupted");
    });
  };
}

/** Answers with the connection once the work is done. One that failed or that nobody wants any more is ended. */
async function orEnd(
  connection: LiveConnection,
  signal: AbortSignal,
  work: () => Promise<unknown>,
): Promise<LiveConnection> {
  signal.addEventListener("abort", connection.end);
  try {
    await work();
    return connection;
  } catch (error) {
    connection.end();
    throw error;
  } finally {
    signal.removeEventListener("abort", connection.end);
  }
}
