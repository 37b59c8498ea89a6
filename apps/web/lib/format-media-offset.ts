/** "0:59", "1:02:05": how far into a recording. */
export function formatMediaOffset(seconds: number): string {
  const twoDigits = (value: number) => String(value % 60).padStart(2, "0");
  const minutes = Math.floor(seconds / 60);
  const hours = Math.floor(minutes / 60);
  return `${hours ? `${hours}:${twoDigits(minutes)}` : minutes}:${twoDigits(seconds)}`;
}
