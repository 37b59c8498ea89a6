import { useCallback, useEffect, useState } from "react";
import { useLocale } from "use-intl";
import { recallForLocation, rememberForLocation } from "./view-state";

/** How a list is looked at. It comes back with Back and Forward; whoever comes by a link finds it as at the start. */
export function useRememberedState<T extends object>(name: string, start: () => T) {
  const [recalled] = useState(() => recallForLocation<Partial<T>>(name));
  const [state, setState] = useState<T>(() => ({ ...start(), ...recalled }));
  const change = useCallback((part: Partial<T>) => setState((now) => ({ ...now, ...part })), []);

  // The same page in another language has another location.
  const locale = useLocale();
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useEffect(() => rememberForLocation(name, state), [name, state, locale]);

  return { state, change, isRecalled: recalled !== undefined };
}
