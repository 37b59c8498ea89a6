import { useRef, useState } from "react";
import { useIsHere } from "../lib/use-is-here";
import { type Change, sendChange } from "./send-change";

/**
 * A choice that is stored as soon as it is made, and shows at once. One request goes out at a time, with the newest
 * choice: so the last one is what the service keeps, however fast somebody tries them.
 */
export function useNewestChoice<Value>(changeTo: (value: Value) => Change<unknown>) {
  const isHere = useIsHere();
  /** Until the service has it */
  const [pending, setPending] = useState<{ value: Value } | null>(null);
  const newest = useRef<object>(null);

  return {
    pending,
    /** False when another choice was made meanwhile: that one tells how it ended. Throws why it was refused. */
    async choose(value: Value): Promise<boolean> {
      const choice = { value };
      const isNewest = () => newest.current === choice;
      newest.current = choice;
      setPending(choice);
      const { send, onDone, ...change } = changeTo(value);
      let wasSent = false;
      try {
        await sendChange<unknown>(
          {
            ...change,
            async send(client, requestId) {
              if (!wasSent && !isNewest()) return null;
              wasSent = true;
              return send(client, requestId);
            },
            onDone: (result) => wasSent && onDone?.(result),
          },
          // Nobody wants to hear of a choice that was made anew.
          () => isHere() || !isNewest(),
        );
      } catch (error) {
        if (isNewest()) throw error;
      } finally {
        if (isNewest()) setPending(null);
      }
      return isNewest();
    },
  };
}
