import type { ApiClient } from "@rurove/api-client/create-client";
import type { LiveDraft } from "@rurove/api-client/resources/live-draft";
import { SHARED_MEETINGS_PATH } from "@rurove/api-client/resources/shared-meetings";
import type { TranscriptSearchMatch } from "@rurove/api-client/resources/transcript";
import { readEventStream } from "../../service/read-event-stream";

interface Handlers {
  onReady: () => void;
  onSegments: (segments: TranscriptSearchMatch[]) => void;
  onDraft: (draft: LiveDraft) => void;
}

/** Follows a shared live meeting until its end; connecting again is the caller's business. */
export async function readSharedLiveStream(
  client: ApiClient,
  shareId: string,
  { onReady, onSegments, onDraft }: Handlers,
  signal: AbortSignal,
): Promise<void> {
  if (!client.stream) throw new Error("This client cannot stream");
  const path = `${SHARED_MEETINGS_PATH}${encodeURIComponent(shareId)}/live-stream`;
  const { body } = await client.stream(path, signal);
  if (!body) throw new Error("The live stream has no body");
  for await (const { name, data } of readEventStream(body)) {
    if (name === "end") return;
    if (data === null) continue;
    if (name === "ready") onReady();
    if (name === "segments") onSegments(JSON.parse(data).segments);
    if (name === "draft") onDraft(JSON.parse(data));
  }
}
