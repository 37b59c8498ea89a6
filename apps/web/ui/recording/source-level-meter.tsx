const BAR_HEIGHTS = [6, 8.5, 11, 13.5, 16];

/** How loud a source is, from 0 to 1. */
export function SourceLevelMeter({ level }: { level: number }) {
  const lit = Math.round(Math.min(1, level) * BAR_HEIGHTS.length);
  return (
    <span aria-hidden="true" data-source-meter="" className="inline-flex h-4 items-end gap-0.5">
      {BAR_HEIGHTS.map((height, index) => (
        <i
          key={height}
          style={{ height }}
          className={`w-[3px] rounded-full ${index < lit ? "bg-ok-600 forced-colors:bg-[CanvasText]" : "bg-ink-300"}`}
        />
      ))}
    </span>
  );
}
