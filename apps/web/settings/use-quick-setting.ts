import type { ApiClient } from "@rurove/api-client/create-client";
import { useState } from "react";
import { changeOf } from "../saving/change-texts";
import { useNewestChoice } from "../saving/use-newest-choice";

export type SaveState = "idle" | "saving" | "saved" | "saveFailed";

interface QuickSetting<Value> {
  name: string;
  /** Undefined until it is known */
  stored: Value | undefined;
  /** Sees to it that the stored one is known before it ends. */
  save: (client: ApiClient, value: Value) => Promise<unknown>;
}

/**
 * A choice that is saved as soon as it is made, also when the settings are closed meanwhile. The stored one comes back
 * when it can't be saved.
 */
export function useQuickSetting<Value>({ name, stored, save }: QuickSetting<Value>) {
  const { pending, choose: store } = useNewestChoice((value: Value) => ({
    of: `setting ${name}`,
    texts: changeOf(name),
    send: (client) => save(client, value),
    ifLost: "again",
  }));
  const [last, setLast] = useState<{ state: SaveState; value?: Value }>({ state: "idle" });

  const choose = async (value: Value) => {
    setLast({ state: "saving" });
    try {
      if (await store(value)) setLast({ state: "saved" });
    } catch {
      setLast({ state: "saveFailed", value });
    }
  };
  return {
    value: pending ? pending.value : stored,
    // Only its answer may have been lost.
    state: last.state === "saveFailed" && last.value === stored ? "saved" : last.state,
    choose,
  };
}
