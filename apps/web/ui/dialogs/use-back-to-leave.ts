import { useEffect, useEffectEvent, useState } from "react";
import { openBackLayer } from "../../navigation/history/back-layers";

/** A screen that stays after Back, because it is busy or only went one view up, catches the next Back too. */
export function useBackToLeave(isScreen: boolean, busy: boolean, onLeave: () => void) {
  const [round, setRound] = useState(0);
  const pop = useEffectEvent(() => {
    if (!busy) onLeave();
    setRound((now) => now + 1);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: every round needs an entry of its own
  useEffect(() => (isScreen ? openBackLayer(() => pop()) : undefined), [isScreen, round]);
}
