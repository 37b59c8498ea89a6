import type { Cookie, Session } from "electron";
import { SESSION_COOKIE } from "./cookie-write";

/** The session cookie: whoever holds it is signed in. It goes from jar to jar and nowhere else. */
export type Ticket = Pick<
  Cookie,
  "name" | "value" | "domain" | "hostOnly" | "path" | "secure" | "httpOnly" | "sameSite" | "expirationDate"
>;

export interface TicketChange {
  readonly ticket: Ticket;
  readonly removed: boolean;
  /** "explicit" for a removal by call, "overwrite" for a ticket displaced by a new one. */
  readonly cause: string;
}

/** Where a partition keeps its ticket. A change is on disk when `set` or `remove` resolves. */
export interface TicketJar {
  get(): Promise<Ticket | null>;
  set(ticket: Ticket): Promise<void>;
  remove(): Promise<void>;
  /** Reports, in order, every change at the place where `set` writes. */
  watch(listener: (change: TicketChange) => void): () => void;
}

const MAX_TICKET_LENGTH = 4096;

const view = ({
  name,
  value,
  domain,
  hostOnly,
  path,
  secure,
  httpOnly,
  sameSite,
  expirationDate,
}: Cookie): Ticket => ({ name, value, domain, hostOnly, path, secure, httpOnly, sameSite, expirationDate });

/** Whether it stands where `set` writes. A cookie of the same name for a domain or a path can lie beside it. */
export const isInPlace = ({ hostOnly, path }: Ticket): boolean => hostOnly === true && path === "/";

export const sameTicket = (one: Ticket | null, other: Ticket | null): boolean => one?.value === other?.value;

/** Whether the service can have meant this cookie as a ticket, and will know it again after a restart. */
export const isValidTicket = (ticket: Ticket | null, apiOrigin: string): ticket is Ticket =>
  ticket !== null &&
  ticket.value.length > 0 &&
  ticket.value.length <= MAX_TICKET_LENGTH &&
  isInPlace(ticket) &&
  ticket.httpOnly === true &&
  ticket.sameSite === "lax" &&
  (ticket.secure === true || !apiOrigin.startsWith("https:")) &&
  ticket.expirationDate !== undefined &&
  ticket.expirationDate * 1000 > Date.now();

export const ticketJar = ({ cookies }: Session, apiOrigin: string): TicketJar => {
  const url = `${apiOrigin}/`;
  const { hostname } = new URL(apiOrigin);

  return {
    async get() {
      const found = (await cookies.get({ url, name: SESSION_COOKIE })).map(view);
      return found.find(isInPlace) ?? found[0] ?? null;
    },
    async set({ value, path, secure, httpOnly, sameSite, expirationDate }) {
      await cookies.set({
        url,
        name: SESSION_COOKIE,
        value,
        path,
        secure,
        httpOnly,
        sameSite,
        expirationDate,
      });
      await cookies.flushStore();
    },
    async remove() {
      await cookies.remove(url, SESSION_COOKIE);
      await cookies.flushStore();
    },
    watch(listener) {
      const changed = (_event: unknown, cookie: Cookie, cause: string, removed: boolean) => {
        if (cookie.name === SESSION_COOKIE && cookie.domain === hostname && isInPlace(cookie)) {
          listener({ ticket: view(cookie), removed, cause });
        }
      };
      cookies.on("changed", changed);
      return () => cookies.off("changed", changed);
    },
  };
};
