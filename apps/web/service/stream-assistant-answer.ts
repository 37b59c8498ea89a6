import { ApiClientError, type AskingClient, type ErrorEnvelope } from "@rurove/api-client/create-client";
import type {
  AssistantBlock,
  AssistantQuestion,
  AssistantTurn,
} from "@rurove/api-client/resources/assistant";
import { readEventStream } from "./read-event-stream";

/** The longest silence of an answer that is still on its way. */
export const ANSWER_SILENCE_MS = 45_000;

interface Handlers {
  onAccepted?: () => void;
  onBlock: (index: number, block: AssistantBlock) => void;
}

/** Hands over an answer block by block. */
export async function streamAssistantAnswer(
  client: AskingClient,
  sessionId: string,
  question: AssistantQuestion,
  { onAccepted, onBlock }: Handlers,
  signal: AbortSignal,
): Promise<AssistantTurn> {
  if (!client.stream) throw new Error("This client cannot stream");
  const silence = new AbortController();
  let timer: ReturnType<typeof setTimeout> | undefined;
  const listen = () => {
    clearTimeout(timer);
    timer = setTimeout(() => silence.abort(new Error("The answer stream fell silent")), ANSWER_SILENCE_MS);
  };

  listen();
  try {
    const path = `/api/v1/sessions/${encodeURIComponent(sessionId)}/assistant/questions/stream`;
    const { body } = await client.stream(path, AbortSignal.any([signal, silence.signal]), question);
    onAccepted?.();
    if (!body) throw new Error("The answer stream has no body");
    for await (const { name, data } of readEventStream(body, listen)) {
      if (data === null) continue;
      if (name === "done") return JSON.parse(data);
      if (name === "error") throw answerError(JSON.parse(data));
      if (name === "block") {
        const { index, block } = JSON.parse(data);
        onBlock(index, block);
      }
    }
    throw new Error("The answer stream ended before the answer");
  } finally {
    clearTimeout(timer);
  }
}

const answerError = ({ status, error }: ErrorEnvelope & { status: number }) =>
  new ApiClientError(
    status,
    error?.code ?? "internal_error",
    error?.message ?? "The answer could not be created",
    error?.details,
  );
