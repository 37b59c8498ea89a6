import { type ComponentType, useEffect, useState } from "react";

const readers = new Set<() => Promise<unknown>>();

/**
 * A component that no window begins with. Its script is read soon after the first page is there, or when it is shown
 * before, and once more after a failure. React's `lazy` would show it 300 ms late, even if the script was there at once,
 * and stay with a failure.
 */
export function loadedLater<Props extends object>(
  load: () => Promise<{ default: ComponentType<Props> }>,
): ComponentType<Props> {
  let Loaded: ComponentType<Props> | undefined;
  const read = async () => {
    Loaded ??= (await load()).default;
  };
  readers.add(read);
  // biome-ignore lint/correctness/noComponentHookFactories: a module makes it, once
  return function LoadedLater(props: Props) {
    const [isRead, setRead] = useState(Loaded !== undefined);
    const [failure, setFailure] = useState<{ error: unknown } | null>(null);
    useEffect(() => {
      if (isRead) return;
      read().then(
        () => setRead(true),
        (error) => setFailure({ error }),
      );
    }, [isRead]);
    if (failure) throw failure.error;
    return isRead && Loaded ? <Loaded {...props} /> : null;
  };
}

/**
 * Whoever opens the search goes on typing at once: the first letters would go to the page behind while its script is
 * being read. And no update can take these scripts away any more.
 */
export const readLaterScripts = (): void => {
  // Whoever needs one now sees to a failure.
  for (const read of readers) read().catch(() => {});
};
