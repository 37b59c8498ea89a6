/** "03:18", from one hour on "1:13:18": how far into a recording, or how long. The hours go on after a day. */
export function formatRecordingTime(ms: number): string {
  const seconds = Math.floor(ms / 1000);
  const hours = Math.floor(seconds / 3600);
  const twoDigits = (value: number) => String(value % 60).padStart(2, "0");
  return `${hours > 0 ? `${hours}:` : ""}${twoDigits(Math.floor(seconds / 60))}:${twoDigits(seconds)}`;
}
