import { addDays, dayIn, instantIn, iso, MINUTE } from "../store/clock";

/** Example meetings happened lately, whenever the service is started. */
export const exampleTimes = (timeZone: string) => {
  const today = dayIn(timeZone);
  const on = (daysAgo: number, time: string): string => instantIn(timeZone, addDays(today, -daysAgo), time);
  return {
    ago: (minutes: number): string => iso(Date.now() - minutes * MINUTE),
    on,
    /** The nth last Tuesday that is over: what was held there has been written down and approved since. */
    tuesday(nth: number, time: string): string {
      const sinceTuesday = (new Date(`${today}T00:00:00Z`).getUTCDay() + 5) % 7 || 7;
      return on(sinceTuesday + (nth - 1) * 7, time);
    },
  };
};
