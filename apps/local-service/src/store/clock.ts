/** Instants are UTC texts of one precision, so that they can be compared as texts; days are `YYYY-MM-DD`. */

export const SECOND = 1_000;
export const MINUTE = 60 * SECOND;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;

export const iso = (at: number): string => new Date(at).toISOString();
export const now = (): string => iso(Date.now());
export const fromNow = (ms: number): string => iso(Date.now() + ms);
export const since = (instant: string): number => Date.now() - Date.parse(instant);

export const isPast = (instant: string): boolean => since(instant) >= 0;

/** By time zone: a formatter takes longer to make than a thousand dates to format. */
const wallClocks = new Map<string, Intl.DateTimeFormat>();

/** `2026-09-14 10:00:00` as read on a wall clock of the zone. */
const wallClock = (at: number, timeZone: string): string => {
  const clock =
    wallClocks.get(timeZone) ??
    new Intl.DateTimeFormat("sv-SE", { timeZone, dateStyle: "short", timeStyle: "medium" });
  wallClocks.set(timeZone, clock);
  return clock.format(at);
};

export const dayIn = (timeZone: string, at: number | string = Date.now()): string =>
  wallClock(typeof at === "string" ? Date.parse(at) : at, timeZone).slice(0, 10);

export const addDays = (day: string, days: number): string =>
  iso(Date.parse(`${day}T00:00:00Z`) + days * DAY).slice(0, 10);

/** The instant at which a wall clock of the zone shows this day and time. */
export function instantIn(timeZone: string, day: string, time: string): string {
  const wanted = Date.parse(`${day}T${time}:00Z`);
  let at = wanted;
  // The offset that belongs to the first guess may be that of the other side of a clock change.
  for (let pass = 0; pass < 2; pass += 1) {
    at += wanted - Date.parse(`${wallClock(at, timeZone).replace(" ", "T")}Z`);
  }
  return iso(at);
}
