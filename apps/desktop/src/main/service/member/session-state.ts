import { randomBytes } from "node:crypto";
import type { LocalIdentity, LocalSessionState } from "@rurove/desktop-contract/local-api";

/** Who is meant, apart from names, addresses and lists that may change under the same member. */
export const subjectOf = (identity: LocalIdentity): string =>
  [
    identity.status,
    "userId" in identity ? identity.userId : "",
    "orgId" in identity ? identity.orgId : "",
    "role" in identity ? identity.role : "",
  ].join(":");

/**
 * The published session. Everything a page loads belongs to an epoch; a new one begins when somebody else is
 * meant, or the same member with another role or block.
 */
export const createSessionState = (apiBase: string) => {
  const boot = randomBytes(6).toString("base64url");
  const listeners = new Set<(state: LocalSessionState) => void>();
  let epoch = 1;
  let subject: string | null = null;
  let state: LocalSessionState = Object.freeze({
    status: "unknown",
    problem: null,
    epoch: `${boot}.${epoch}`,
    apiBase,
  });

  return {
    current: () => state,
    publish(identity: LocalIdentity): void {
      const next = `${subjectOf(identity)}:${"reason" in identity ? identity.reason : ""}`;
      if (next !== subject) epoch += 1;
      subject = next;
      const published = Object.freeze({ ...identity, epoch: `${boot}.${epoch}`, apiBase });
      if (JSON.stringify(published) === JSON.stringify(state)) return;
      state = published;
      for (const listener of [...listeners]) {
        try {
          listener(published);
        } catch {
          // The others must still hear of it.
        }
      }
    },
    subscribe(listener: (state: LocalSessionState) => void): () => void {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    dispose: () => listeners.clear(),
  };
};

export type SessionState = ReturnType<typeof createSessionState>;
