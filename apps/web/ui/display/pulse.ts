const LOOK = ["1", "0.65", "0.35", "0.65"];
const STEP_MS = 500;

/**
 * As the `ref` of a mark: it pulses for as long as it is there. An animation without end, even one in steps, has the
 * browser prepare 60 pictures a second; this needs two.
 */
export function pulse(mark: HTMLElement | SVGElement | null): (() => void) | undefined {
  if (!mark || window.matchMedia?.("(prefers-reduced-motion: reduce)").matches) return;
  let step = 0;
  const timer = setInterval(() => {
    step = (step + 1) % LOOK.length;
    mark.style.opacity = LOOK[step] ?? "";
  }, STEP_MS);
  return () => {
    clearInterval(timer);
    mark.style.removeProperty("opacity");
  };
}
