const HOUR_MS = 3_600_000;

const watches: { work: (time: number) => void; due: number }[] = [];

/** The service has answered at this time of its own clock. */
export function noteServiceTime(date: string | null): void {
  const time = Date.parse(date ?? "");
  if (Number.isNaN(time)) return;
  for (const watch of watches) {
    if (performance.now() < watch.due) continue;
    watch.due = performance.now() + HOUR_MS;
    watch.work(time);
  }
}

/**
 * For what must not go by this computer's clock, which may be wrong by weeks: runs with the first answer of the service,
 * and then once an hour. Where nothing answers, nobody knows what time it is.
 */
export function everyServiceHour(work: (time: number) => void): void {
  watches.push({ work, due: 0 });
}
