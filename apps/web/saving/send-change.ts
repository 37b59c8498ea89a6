import { ofMember } from "../lib/of-session";
import { newRequestId } from "../lib/request-id";
import { getWholeClient } from "../service/registry";
import { mayHaveArrived, type Sendable, sendOnce } from "./send-once";
import { type ChangeTexts, type Errand, underWay } from "./under-way";

/** Something that a member changes at the service. Nothing in it may be for the eyes of one page alone. */
export interface Change<Result> extends Sendable<Result>, Partial<Pick<Errand, "again" | "editor">> {
  /** What is changed, such as "title 5f3a": one change of it is under way at a time, in the order they were made. */
  of: string;
  /** What the member reads about it when he has gone on to something else */
  texts: () => ChangeTexts;
  /**
   * For what would be done twice under another request id. Pressed again while it is under way, or after its answer got
   * lost, the same wish is one request.
   */
  wish?: string;
  /** Says what has `changed(…)`. Also called when nobody waits for it any more. */
  onDone?(result: Result): void;
  /** It may have been done all the same, or something else is true now. */
  onFailed?(error: unknown): void;
}

interface Wish {
  requestId: string;
  running: Promise<unknown> | null;
}

const state = ofMember(() => ({
  last: new Map<string, Promise<unknown>>(),
  wishes: new Map<string, Wish>(),
}));

/** Does something to a thing when everything is done that was begun before. */
export function inTurn<Result>(of: string, work: () => Promise<Result>): Promise<Result> {
  const { last } = state();
  const turn = last.get(of)?.then(work) ?? work();
  const isOver = turn.then(
    () => {},
    () => {},
  );
  last.set(of, isOver);
  void isOver.then(() => last.get(of) === isOver && last.delete(of));
  return turn;
}

/**
 * Carries a change out once, whatever happens to its answer. Throws why it was refused. When `isWaitedFor` says that
 * nobody is there any more to tell it, the member reads it wherever he is.
 */
export const sendChange = <Result>(
  change: Change<Result>,
  isWaitedFor: Errand["isWaitedFor"],
): Promise<Result> => carryOut(change, isWaitedFor, change.wish ?? newRequestId());

function carryOut<Result>(
  change: Change<Result>,
  isWaitedFor: Errand["isWaitedFor"],
  name: string,
): Promise<Result> {
  const { wishes } = state();
  const wish = wishes.get(name) ?? { requestId: newRequestId(), running: null };
  if (wish.running) return wish.running as Promise<Result>;
  wishes.set(name, wish);
  // Taken now: when its turn has come, somebody else may be signed in.
  const client = getWholeClient();

  const sent = inTurn(change.of, async () => {
    try {
      const result = await sendOnce(client, change, wish.requestId);
      wishes.delete(name);
      change.onDone?.(result);
      return result;
    } catch (error) {
      if (!mayHaveArrived(error)) wishes.delete(name);
      change.onFailed?.(error);
      throw error;
    } finally {
      wish.running = null;
    }
  });
  wish.running = sent;
  underWay().follow(sent, {
    of: change.wish ?? change.of,
    texts: change.texts,
    isWaitedFor,
    again: change.again ?? (() => carryOut(change, () => false, name)),
    editor: change.editor,
  });
  return sent;
}
