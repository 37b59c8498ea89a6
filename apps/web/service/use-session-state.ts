import type { LocalApi, LocalApiResult, LocalSessionState } from "@rurove/desktop-contract/local-api";
import { useEffect, useMemo, useRef, useState } from "react";

const CHECKING: LocalSessionState = { status: "unknown", epoch: "initial", apiBase: "", problem: null };

/** The shell's session record. What the shell reports by itself wins over an answer asked for before that. */
export function useSessionState(localApi: LocalApi) {
  const [state, setState] = useState(CHECKING);
  const applications = useRef(0);

  const { apply, load } = useMemo(() => {
    const update = (next: (current: LocalSessionState) => LocalSessionState) => {
      applications.current++;
      // An equal record keeps the old object, so that nothing is built anew.
      setState((current) => {
        const state = next(current);
        return JSON.stringify(state) === JSON.stringify(current) ? current : state;
      });
    };
    return {
      apply: (state: LocalSessionState) => update(() => state),
      async load(answer: Promise<LocalApiResult<LocalSessionState>>): Promise<void> {
        const before = applications.current;
        const result = await answer;
        if (applications.current !== before) return;
        update(({ epoch, apiBase }) =>
          result.ok ? result.value : { status: "unknown", problem: "unreachable", epoch, apiBase },
        );
      },
    };
  }, []);

  useEffect(() => {
    const unsubscribe = localApi.onSessionChanged(apply);
    void load(localApi.getSession());
    return unsubscribe;
  }, [localApi, apply, load]);

  return { state, apply, load };
}
