import { useEffect, useMemo, useState } from "react";
import { runAt } from "../../lib/run-at";
import { isPlayable, type MeetingSound } from "./media-time";

/** Those that can be played, each until the moment it expires. Undefined until it is known what there is. */
export function usePlayable(recordings: readonly MeetingSound[] | undefined) {
  const [checked, setChecked] = useState(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: it looks at the clock
  const playable = useMemo(
    () => recordings?.filter((one) => isPlayable(one, Date.now())),
    [recordings, checked],
  );
  useEffect(() => {
    const ends = playable?.flatMap(({ expires_at }) => (expires_at ? Date.parse(expires_at) : [])) ?? [];
    return ends.length === 0 ? undefined : runAt(Math.min(...ends), () => setChecked((count) => count + 1));
  }, [playable]);
  return playable;
}
