import { randomBytes } from "node:crypto";
import { fromNow, isPast } from "../store/clock";

/** For requests without a session: a ticket stands for a value, for a while. */
export function createTickets<Value>(lifetimeMs: number) {
  const given = new Map<string, { value: Value; expires_at: string }>();
  return {
    give(value: Value) {
      for (const [ticket, { expires_at }] of given) if (isPast(expires_at)) given.delete(ticket);
      const ticket = randomBytes(24).toString("base64url");
      const expires_at = fromNow(lifetimeMs);
      given.set(ticket, { value, expires_at });
      return { ticket, expires_at };
    },
    /** Undefined once it is too late */
    find(ticket: string): Value | undefined {
      const known = given.get(ticket);
      return known && !isPast(known.expires_at) ? known.value : undefined;
    },
    forget: () => given.clear(),
  };
}
