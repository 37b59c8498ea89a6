import type { ApiClient } from "@rurove/api-client/create-client";
import { getMinutesReview } from "@rurove/api-client/resources/minutes";
import {
  postTranscriptEdits,
  type TranscriptEditRequest,
  type TranscriptEditResult,
  type TranscriptSegment,
  type TranscriptState,
  undoTranscriptEdit,
} from "@rurove/api-client/resources/transcript";
import type { WritableStore } from "../../lib/store";
import type { EditorState } from "./editor-state";

export interface TranscriptContent {
  transcript: TranscriptSegment[];
  state: TranscriptState | null;
}

interface StoredTranscriptOptions {
  store: WritableStore<EditorState>;
  client: ApiClient;
  sessionId: string;
  /** Takes every new transcript: the owner keeps it. */
  onChange: (content: TranscriptContent) => void;
}

export type StoredTranscript = ReturnType<typeof createStoredTranscript>;

/** The transcript as the service has it. What it answers to a change becomes the one that the next starts from. */
export function createStoredTranscript({ store, client, sessionId, onChange }: StoredTranscriptOptions) {
  const { getState, set } = store;

  const take = (content: TranscriptContent) => {
    set({ segments: content.transcript, speakers: content.state });
    onChange(content);
  };
  const read = async (): Promise<TranscriptContent> => {
    const { transcript, transcript_state } = await getMinutesReview(client, sessionId);
    return { transcript, state: transcript_state ?? null };
  };
  /** Says whether it could be read anew. */
  const reload = (): Promise<boolean> =>
    read().then(
      (content) => {
        take(content);
        return true;
      },
      () => false,
    );
  /** False when everything had to be read anew, and nobody knows what has changed. */
  const apply = async (result: TranscriptEditResult): Promise<boolean> => {
    if (result.segments.length === 0) {
      await reload();
      return false;
    }
    const changed = new Map(result.segments.map((segment) => [segment.id, segment]));
    const segments = getState().segments.map((segment) => changed.get(segment.id) ?? segment);
    take({ transcript: segments, state: result.state });
    return true;
  };

  return {
    find: (id: string | null) => getState().segments.find((segment) => segment.id === id),
    take,
    read,
    reload,
    apply,
    send: (request: TranscriptEditRequest) => postTranscriptEdits(client, sessionId, request),
    /** Answers with how many sentences could not be given back. */
    async undo(revision: string): Promise<number> {
      const result = await undoTranscriptEdit(client, sessionId, revision);
      await apply(result);
      return result.skipped.length;
    },
  };
}
