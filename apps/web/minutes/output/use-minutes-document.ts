import type { AskingClient } from "@rurove/api-client/create-client";
import {
  createMinutesDocument,
  getMinutesDocument,
  type MinutesDocument,
  retryMinutesDocument,
} from "@rurove/api-client/resources/minutes-documents";
import { useAnswer } from "../../service/use-answer";

const READ_EVERY_MS = 2000;

export interface MinutesVersionOnScreen {
  sessionId: string;
  version: number;
  /** Raised by every save */
  revision: number;
  /** Of the meeting */
  title: string;
  /** That the minutes are written in */
  language: string;
}

export interface PreparedMinutes extends MinutesVersionOnScreen {
  status: MinutesDocument["status"];
  /** Null until the service knows the document */
  id: string | null;
  /** Has a document that failed prepared once more. */
  retry: () => void;
  /** The document's id as soon as it is ready; rejects when there will be none. */
  whenReady: () => Promise<string>;
}

/** A document is of one revision: the question names it, so that a saved draft is prepared anew. */
async function prepareDocument(client: AskingClient, sessionId: string, version: number, _revision: number) {
  let document = await createMinutesDocument(client, sessionId, version);
  if (document.status === "failed")
    document = await retryMinutesDocument(client, sessionId, version, document.id);
  while (document.status === "preparing") {
    await new Promise((resolve) => setTimeout(resolve, READ_EVERY_MS));
    document = await getMinutesDocument(client, sessionId, version, document.id);
  }
  return document;
}

/**
 * The files of the minutes on screen, made ready before anybody asks for them: the application gives out only what
 * comes right after a press.
 */
export function useMinutesDocument(minutes: MinutesVersionOnScreen): PreparedMinutes {
  const { sessionId, version, revision } = minutes;
  const { data, isFetching, isError, refetch } = useAnswer(prepareDocument, sessionId, version, revision);
  const status = isFetching ? "preparing" : isError || !data ? "failed" : data.status;
  return {
    ...minutes,
    status,
    id: data?.id ?? null,
    retry: () => void refetch(),
    async whenReady() {
      if (status === "ready" && data) return data.id;
      // What is under way is waited for, not begun anew.
      const { data: prepared } = await refetch({ cancelRefetch: false, throwOnError: true });
      if (prepared?.status !== "ready") throw new Error("The document could not be prepared");
      return prepared.id;
    },
  };
}
