/** The time that is left, never less than it is. */
export function waitTime(seconds: number): { hours: number; minutes: number } {
  const total = Math.ceil(seconds / 60);
  return { hours: Math.floor(total / 60), minutes: total % 60 };
}
