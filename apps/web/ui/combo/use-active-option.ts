import { type KeyboardEvent, useState } from "react";
import type { Option } from "./option-list";

const STEPS: Readonly<Record<string, (now: number, last: number) => number>> = {
  ArrowDown: (now, last) => Math.min(now + 1, last),
  ArrowUp: (now) => Math.max(now - 1, 0),
  Home: () => 0,
  End: (_, last) => last,
};

/** The option that the arrow keys have reached in an open list, while the focus stays in its field. */
export function useActiveOption(all: readonly Option[], start: string, onChoose: (value: string) => void) {
  const options = all.filter(({ disabled }) => !disabled);
  const [active, setActive] = useState(start);
  const onKeyDown = (event: KeyboardEvent) => {
    const step = STEPS[event.key];
    if (step) {
      const now = options.findIndex((option) => option.value === active);
      setActive(options[step(now, options.length - 1)]?.value ?? active);
    } else if (event.key === "Enter" || event.key === " ") onChoose(active);
    else return;
    event.preventDefault();
  };
  return { active, setActive, onKeyDown };
}
