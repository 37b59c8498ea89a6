const LIFETIME_MS = 60_000;
const MOST = 8;

/** Permissions that are good for one use, soon. The newest few count. */
export const createTickets = <Ticket>() => {
  let tickets: readonly { readonly ticket: Ticket; readonly expires: number }[] = [];
  const current = () => tickets.filter(({ expires }) => expires > performance.now());

  return {
    add(ticket: Ticket) {
      tickets = [...current(), { ticket, expires: performance.now() + LIFETIME_MS }].slice(-MOST);
    },
    /** Uses up the oldest one that fits; false when there is none. */
    take(fits: (ticket: Ticket) => boolean): boolean {
      const taken = current().find(({ ticket }) => fits(ticket));
      tickets = current().filter((each) => each !== taken);
      return taken !== undefined;
    },
    clear() {
      tickets = [];
    },
  };
};
