import { useEffect, useMemo, useState } from "react";
import { isPlayable, type MeetingSound } from "./media-time";

/** Later than this a timer fires at once. */
const LONGEST_TIMER_MS = 2 ** 31 - 1;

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
    if (ends.length === 0) return;
    const wait = Math.max(0, Math.min(...ends) - Date.now());
    const timer = setTimeout(() => setChecked((count) => count + 1), Math.min(wait, LONGEST_TIMER_MS));
    return () => clearTimeout(timer);
  }, [playable]);
  return playable;
}
