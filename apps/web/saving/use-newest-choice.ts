import { useRef, useState } from "react";

/**
 * A choice that is stored as soon as it is made, and shows at once. One request goes out at a time, with the newest
 * choice: so the last one is what the service keeps, however fast somebody tries them.
 */
export function useNewestChoice<Value>(store: (value: Value) => Promise<unknown>) {
  /** Until the service has it */
  const [pending, setPending] = useState<{ value: Value } | null>(null);
  const newest = useRef<object>(null);
  const lastRequest = useRef<Promise<unknown>>(Promise.resolve());

  return {
    pending,
    /** False when another choice was made meanwhile: that one tells how it ended. Throws what `store` has thrown. */
    async choose(value: Value): Promise<boolean> {
      const choice = { value };
      const isNewest = () => newest.current === choice;
      newest.current = choice;
      setPending(choice);
      await lastRequest.current;
      if (!isNewest()) return false;
      const request = store(value);
      lastRequest.current = request.catch(() => {});
      try {
        await request;
      } catch (error) {
        if (isNewest()) throw error;
      } finally {
        if (isNewest()) setPending(null);
      }
      return isNewest();
    },
  };
}
