/** "01:05", "1:02:05"; a sentence of an imported file may have no time. */
export function formatSearchTime(ms: number | null): string {
  if (ms === null) return "—";
  const seconds = Math.max(0, Math.floor(ms / 1000));
  const hours = Math.floor(seconds / 3600);
  const twoDigits = (value: number) => String(value % 60).padStart(2, "0");
  return `${hours > 0 ? `${hours}:` : ""}${twoDigits(Math.floor(seconds / 60))}:${twoDigits(seconds)}`;
}
