import { useState } from "react";

/** One account at a time, after a question below its name. */
export function useDisconnecting() {
  const [{ account, isDone }, set] = useState<{ account: string | null; isDone: boolean }>({
    account: null,
    isDone: false,
  });
  return {
    account,
    isDone,
    ask: (id: string) => set({ account: id, isDone: false }),
    forget: () => set({ account: null, isDone: false }),
    end: () => set({ account: null, isDone: true }),
  };
}

export type Disconnecting = ReturnType<typeof useDisconnecting>;
