import type { ApiClient } from "@rurove/api-client/create-client";
import { useState } from "react";
import { repeatUnanswered } from "../saving/repeat-unanswered";
import { useNewestChoice } from "../saving/use-newest-choice";
import { getApiClient } from "../service/registry";

export type SaveState = "idle" | "saving" | "saved" | "saveFailed";

/**
 * A choice that is saved as soon as it is made, also when the settings are closed meanwhile. The stored one comes back
 * when it can't be saved.
 * `save` sees to it that the stored one is known before it ends.
 */
export function useQuickSetting<Value>(
  stored: Value | undefined,
  save: (client: ApiClient, value: Value) => Promise<unknown>,
) {
  const client = getApiClient();
  const { pending, choose: store } = useNewestChoice((value: Value) =>
    repeatUnanswered(() => save(client, value)),
  );
  const [state, setState] = useState<SaveState>("idle");

  const choose = async (value: Value) => {
    setState("saving");
    try {
      if (await store(value)) setState("saved");
    } catch {
      setState("saveFailed");
    }
  };
  return { value: pending ? pending.value : stored, state, choose };
}
