import type { ApiClient } from "@rurove/api-client/create-client";
import { useState } from "react";
import { getApiClient } from "../service/registry";
import { useAtStake } from "./at-stake";

export type SaveState = "idle" | "saving" | "saved" | "saveFailed";

/**
 * A choice that is saved as soon as it is made. It shows at once, and the stored one comes back when it can't be saved.
 * `save` sees to it that the stored one is known before it ends.
 */
export function useQuickSetting<Value>(
  stored: Value | undefined,
  save: (client: ApiClient, value: Value) => Promise<unknown>,
) {
  const [chosen, setChosen] = useState<{ value: Value } | null>(null);
  const [state, setState] = useState<SaveState>("idle");
  const isSaving = state === "saving";
  useAtStake(isSaving ? "busy" : null);

  const choose = async (value: Value) => {
    if (isSaving) return;
    setChosen({ value });
    setState("saving");
    try {
      await save(getApiClient(), value);
      setState("saved");
    } catch {
      setState("saveFailed");
    }
    setChosen(null);
  };
  return { value: chosen ? chosen.value : stored, state, choose };
}
