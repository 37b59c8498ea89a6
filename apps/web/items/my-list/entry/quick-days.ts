import { addDays } from "../../../lib/time-zone";
import { nextMonday } from "../../../saved-items/due-dates";

/** The days that most things are put off to */
export const quickDays = (today: string) =>
  [
    ["today", today],
    ["tomorrow", addDays(today, 1)],
    ["nextMonday", nextMonday(today)],
  ] as const;
