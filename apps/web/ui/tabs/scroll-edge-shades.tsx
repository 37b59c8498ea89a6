import { clsx } from "clsx";

const TONES = { surface: "from-surface", canvas: "from-canvas", "ink-50": "from-ink-50" };

interface ScrollEdgeShadesProps {
  start: boolean;
  end: boolean;
  tone?: keyof typeof TONES;
}

/** Shades over the edges behind which a strip goes on. */
export function ScrollEdgeShades({ start, end, tone = "surface" }: ScrollEdgeShadesProps) {
  const shade = clsx("pointer-events-none absolute top-0 bottom-px w-6 to-transparent", TONES[tone]);
  return (
    <>
      {start && <div aria-hidden="true" className={clsx(shade, "left-0 bg-linear-to-r")} />}
      {end && <div aria-hidden="true" className={clsx(shade, "right-0 bg-linear-to-l")} />}
    </>
  );
}
