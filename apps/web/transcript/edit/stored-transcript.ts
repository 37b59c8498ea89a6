import type { ApiClient, AskingClient } from "@rurove/api-client/create-client";
import { getMinutesReview } from "@rurove/api-client/resources/minutes";
import {
  postTranscriptEdits,
  type TranscriptEditRequest,
  type TranscriptEditResult,
  undoTranscriptEdit,
} from "@rurove/api-client/resources/transcript";
import { changeOf } from "../../saving/change-texts";
import { inTurn, sendChange } from "../../saving/send-change";
import { mayHaveArrived } from "../../saving/send-once";
import { changesBack } from "./changes-back";
import { classifyEditError } from "./classify-edit-error";
import { differences, isCarriedOut, type TranscriptContent } from "./is-carried-out";

interface StoredTranscriptOptions extends TranscriptContent {
  client: AskingClient;
  sessionId: string;
  meetingTitle: string;
  /** There is a new transcript. */
  onChange: () => void;
  isWaitedFor: () => boolean;
}

/** Takes one change back; answers with how many sentences were left alone, because they were changed since. */
export type Undo = () => Promise<number>;

interface MadeChange {
  /** The changed sentences; none when everything had to be read anew, and nobody knows what has changed */
  ids: readonly string[];
  undo: Undo | null;
}

export type StoredTranscript = ReturnType<typeof createStoredTranscript>;

/**
 * The transcript as the service has it. Changes are sent one after another, so that the newest answer has the newest
 * state; one whose answer gets lost is looked for before it counts as failed.
 */
export function createStoredTranscript({
  client,
  sessionId,
  meetingTitle,
  onChange,
  isWaitedFor,
  transcript,
  state,
}: StoredTranscriptOptions) {
  let content: TranscriptContent = { transcript, state };
  /** An earlier change may have arrived all the same: nobody could look. */
  let isUnsure = false;

  const take = (next: TranscriptContent) => {
    content = next;
    onChange();
  };
  const read = async (): Promise<TranscriptContent> => {
    const review = await getMinutesReview(client, sessionId);
    isUnsure = false;
    return { transcript: review.transcript, state: review.transcript_state ?? null };
  };
  const apply = async (result: TranscriptEditResult) => {
    // Without a new transcript the old one stays.
    if (result.segments.length === 0) return void (await read().then(take, () => {}));
    const changed = new Map(result.segments.map((segment) => [segment.id, segment]));
    take({
      transcript: content.transcript.map((segment) => changed.get(segment.id) ?? segment),
      // Most corrections change nothing but words, and whoever goes by the speakers needn't look again.
      state: JSON.stringify(result.state) === JSON.stringify(content.state) ? content.state : result.state,
    });
  };

  /** What belongs to a change, such as reading what others have made of it, comes before the next. */
  const alone = <Value>(work: () => Promise<Value>) => inTurn(`stored transcript ${sessionId}`, work);

  /** The answer, or null when it was lost and the transcript shows that all was done. */
  const ask = async <Answer extends TranscriptEditResult>(
    send: (client: ApiClient) => Promise<Answer>,
    isDone: (now: TranscriptContent) => boolean,
  ): Promise<Answer | null> => {
    if (isUnsure) {
      take(await read());
      if (isDone(content)) return null;
    }
    let newest: TranscriptContent | null = null;
    try {
      const answer = await sendChange<Answer | "found">(
        {
          of: `transcript ${sessionId}`,
          texts: changeOf(meetingTitle),
          send,
          async ifLost() {
            newest = await read();
            return isDone(newest) ? "found" : null;
          },
        },
        isWaitedFor,
      );
      if (answer !== "found") {
        await apply(answer);
        return answer;
      }
    } catch (error) {
      isUnsure = !newest && mayHaveArrived(error);
      if (newest) take(newest);
      else if (classifyEditError(error).kind === "changed")
        throw new Error("What has changed could not be read", { cause: error });
      throw error;
    }
    if (newest) take(newest);
    return null;
  };

  const makeChange = async (request: TranscriptEditRequest): Promise<MadeChange> => {
    const before = content;
    const answer = await ask(
      (whole) => postTranscriptEdits(whole, sessionId, request),
      (now) => isCarriedOut(request, before, now),
    );
    const after = content;
    if (answer) {
      const ids = answer.segments.map(({ id }) => id);
      return { ids, undo: () => alone(() => undo(answer.revision, before, after)) };
    }
    const back = changesBack(request, before, after);
    return {
      ids: differences(before, after),
      undo: back.length > 0 ? () => alone(() => goBack(back, before, after)) : null,
    };
  };

  const undo = async (revision: string, before: TranscriptContent, after: TranscriptContent) => {
    const answer = await ask(
      (whole) => undoTranscriptEdit(whole, sessionId, revision),
      (now) => {
        const changedSince = new Set(differences(after, now));
        return differences(before, after).every((id) => changedSince.has(id));
      },
    );
    return answer ? answer.skipped.length : countLeft(before, after);
  };
  /** Without the service's own way: it got lost with its answer. */
  const goBack = async (
    back: readonly TranscriptEditRequest[],
    before: TranscriptContent,
    after: TranscriptContent,
  ) => {
    for (const change of back) {
      const standing = withoutChanged(change, content);
      if (standing) await makeChange(standing);
    }
    return countLeft(before, after);
  };
  const countLeft = (before: TranscriptContent, after: TranscriptContent): number => {
    const different = new Set(differences(before, content));
    return differences(before, after).filter((id) => different.has(id)).length;
  };

  return {
    content: () => content,
    find: (id: string) => content.transcript.find((segment) => segment.id === id),
    /** Takes what somebody else has read. */
    follow(next: TranscriptContent) {
      content = next;
    },
    /** What the service has now, after everything that is on its way */
    refresh: () => alone(() => read().then(take)),
    /** Fails without having looked whether it was done. */
    send: (whole: ApiClient, request: TranscriptEditRequest) =>
      alone(async () => apply(await postTranscriptEdits(whole, sessionId, request))),
    change: (request: TranscriptEditRequest) => alone(() => makeChange(request)),
  };
}

/** What somebody has corrected since stays as it is. Null when nothing is left to be changed. */
function withoutChanged(
  change: TranscriptEditRequest,
  { transcript }: TranscriptContent,
): TranscriptEditRequest | null {
  const reads = ({ segment_id, expected_text }: { segment_id: string; expected_text: string }) =>
    transcript.some(({ id, text_ja }) => id === segment_id && text_ja === expected_text);
  if (change.kind === "edit") return reads(change) ? change : null;
  if (change.kind !== "replace") return change;
  const targets = change.targets.filter(reads);
  return targets.length > 0 ? { ...change, targets } : null;
}
