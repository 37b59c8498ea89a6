import { type ComponentType, useEffect, useState } from "react";

/**
 * A component that no window begins with: its script is read when it is first shown, and once more after a failure.
 * React's `lazy` would show it 300 ms late, even if the script was there at once, and stay with a failure.
 */
export function loadedLater<Props extends object>(
  load: () => Promise<{ default: ComponentType<Props> }>,
): ComponentType<Props> {
  let Loaded: ComponentType<Props> | undefined;
  // biome-ignore lint/correctness/noComponentHookFactories: a module makes it, once
  return function LoadedLater(props: Props) {
    const [state, setState] = useState<{ error?: unknown }>({});
    useEffect(() => {
      if (Loaded) return;
      load().then(
        (script) => {
          Loaded = script.default;
          setState({});
        },
        (error) => setState({ error }),
      );
    }, []);
    if ("error" in state) throw state.error;
    return Loaded ? <Loaded {...props} /> : null;
  };
}
