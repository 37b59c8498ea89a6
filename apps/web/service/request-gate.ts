const MAX_WAIT_FOR_OTHERS_MS = 2000;

/**
 * Holds requests back for a while. What is on its way when the gate shuts gets time to arrive; only what takes long by
 * itself goes on meanwhile.
 */
export function createRequestGate() {
  const underWay = new Set<Promise<unknown>>();
  let shut: Promise<void> | null = null;

  return {
    async pass<T>(send: () => Promise<T>): Promise<T> {
      while (shut) await shut;
      const answer = send();
      underWay.add(answer);
      try {
        return await answer;
      } finally {
        underWay.delete(answer);
      }
    },

    async shutWhile(work: () => Promise<void>): Promise<void> {
      while (shut) await shut;
      const timeUp = new Promise((done) => setTimeout(done, MAX_WAIT_FOR_OTHERS_MS));
      const running = Promise.race([Promise.allSettled(underWay), timeUp]).then(work);
      const open = () => {
        shut = null;
      };
      shut = running.then(open, open);
      return running;
    },
  };
}

/** For all requests of the page. */
export const requestGate = createRequestGate();
