import { refusalOf } from "../service/refusal";

interface Change<Answer, Stored> {
  send(): Promise<Answer>;
  /** What the service has now */
  read(): Promise<Stored>;
  /** Whether what is stored shows that the change was carried out */
  isDone(stored: Stored): boolean;
}

export type Outcome<Answer, Stored> =
  | { kind: "answered"; answer: Answer }
  /** It was carried out, now or by an earlier request: only the answer got lost. */
  | { kind: "found"; stored: Stored }
  /** Refused: somebody else has changed something meanwhile. */
  | { kind: "outdated"; stored: Stored; error: unknown };

/**
 * Carries out a change once, whatever happens to its answer: before anybody is told of a failure or a conflict, the
 * service is asked whether it was done. Throws what `send` threw when it wasn't, or when nobody can tell.
 *
 * Only for changes that the service refuses when what they start from has changed: a request that was given up may still
 * arrive.
 */
export async function carryOut<Answer, Stored>({
  send,
  read,
  isDone,
}: Change<Answer, Stored>): Promise<Outcome<Answer, Stored>> {
  for (let isRepeated = false; ; isRepeated = true) {
    try {
      return { kind: "answered", answer: await send() };
    } catch (error) {
      const { kind } = refusalOf(error);
      if (kind !== "conflict" && !mayHaveArrived(error)) throw error;
      const stored = await read().catch(() => {
        throw error;
      });
      if (isDone(stored)) return { kind: "found", stored };
      if (kind === "conflict") return { kind: "outdated", stored, error };
      // The service can be reached again, and doesn't have it.
      if (kind !== "noAnswer" || isRepeated) throw error;
    }
  }
}

/** Nobody knows yet whether the service has done what it was asked for. */
export const mayHaveArrived = (error: unknown): boolean =>
  ["noAnswer", "failed"].includes(refusalOf(error).kind);
