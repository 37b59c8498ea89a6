const LIFETIME_MS = 60_000;
const MOST = 8;

/** Permissions that are good for one use, soon. The newest few count. */
export const createPermits = <Permit>() => {
  let permits: readonly { readonly permit: Permit; readonly expires: number }[] = [];
  const current = () => permits.filter(({ expires }) => expires > performance.now());

  return {
    add(permit: Permit) {
      permits = [...current(), { permit, expires: performance.now() + LIFETIME_MS }].slice(-MOST);
    },
    /** Uses up the oldest one that fits; false when there is none. */
    take(fits: (permit: Permit) => boolean): boolean {
      const taken = current().find(({ permit }) => fits(permit));
      permits = current().filter((each) => each !== taken);
      return taken !== undefined;
    },
    clear() {
      permits = [];
    },
  };
};
