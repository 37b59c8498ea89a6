export const DEFAULT_TIME_ZONE = "Asia/Tokyo";
export const DAY_MS = 86_400_000;

export interface ZonedDateParts {
  year: number;
  month: number;
  day: number;
  hour: number;
  minute: number;
  second: number;
}

/** Anything that the platform's date constructor accepts. */
export type Instant = Date | number | string;

const formatters = new Map<string, Intl.DateTimeFormat>();

export function isValidTimeZone(name: unknown): name is string {
  if (typeof name !== "string" || name === "") return false;
  try {
    new Intl.DateTimeFormat("en-US", { timeZone: name });
    return true;
  } catch {
    return false;
  }
}

/** "UTC+9" */
export function utcOffsetLabel(zone: string, at: Instant = Date.now()): string {
  const format = new Intl.DateTimeFormat("en-US", { timeZone: zone, timeZoneName: "shortOffset" });
  const name = format.formatToParts(new Date(at)).find(({ type }) => type === "timeZoneName")?.value;
  return !name || name === "GMT" ? "UTC+0" : name.replace("GMT", "UTC");
}

export function systemTimeZone(): string | undefined {
  try {
    return new Intl.DateTimeFormat().resolvedOptions().timeZone || undefined;
  } catch {
    return undefined;
  }
}

export function zonedDateParts(ms: number, zone: string): ZonedDateParts {
  let format = formatters.get(zone);
  if (!format) {
    format = new Intl.DateTimeFormat("en-US", {
      timeZone: zone,
      hourCycle: "h23",
      year: "numeric",
      month: "numeric",
      day: "numeric",
      hour: "numeric",
      minute: "numeric",
      second: "numeric",
    });
    formatters.set(zone, format);
  }
  const parts = format.formatToParts(ms).map(({ type, value }) => [type, Number(value)]);
  return Object.fromEntries(parts) as ZonedDateParts;
}

const padded = (value: number) => String(value).padStart(2, "0");

/** The calendar date, as YYYY-MM-DD. */
export function dateInTimeZone(instant: Instant, zone: string): string {
  const { year, month, day } = zonedDateParts(new Date(instant).getTime(), zone);
  return `${year}-${padded(month)}-${padded(day)}`;
}

export const todayInTimeZone = (zone: string, now: Instant = Date.now()) => dateInTimeZone(now, zone);

/** The value of a local date-time field. */
export function zonedDateTimeMinute(instant: Instant, zone: string): string {
  const { hour, minute } = zonedDateParts(new Date(instant).getTime(), zone);
  return `${dateInTimeZone(instant, zone)}T${padded(hour)}:${padded(minute)}`;
}

export function zoneOffsetMs(ms: number, zone: string): number {
  const { year, month, day, hour, minute, second } = zonedDateParts(ms, zone);
  return Date.UTC(year, month - 1, day, hour, minute, second) - Math.floor(ms / 1000) * 1000;
}

/**
 * The first instant of a date. Where the clocks are set at midnight, that is its first occurrence when it comes
 * twice, and the time the clocks jump to when it does not come at all.
 */
export function zonedMidnightIso(date: string, zone: string): string {
  const midnight = Date.parse(`${date}T00:00:00Z`);
  const candidates = [midnight - DAY_MS, midnight, midnight + DAY_MS].map(
    (near) => midnight - zoneOffsetMs(near, zone),
  );
  const exact = candidates.filter((instant) => instant + zoneOffsetMs(instant, zone) === midnight);
  const onDate = candidates.filter((instant) => dateInTimeZone(instant, zone) === date);
  return new Date(Math.min(...(exact.length > 0 ? exact : onDate))).toISOString();
}

/** Calendar arithmetic, free of any zone. */
export function addDays(date: string, days: number): string {
  return new Date(Date.parse(`${date}T00:00:00Z`) + days * DAY_MS).toISOString().slice(0, 10);
}

/** Calendar days from one date to a later one */
export const daysUntil = (date: string, today: string): number =>
  Math.round((Date.parse(`${date}T00:00:00Z`) - Date.parse(`${today}T00:00:00Z`)) / DAY_MS);
