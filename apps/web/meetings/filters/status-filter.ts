import type { MeetingFilters } from "./meeting-filters";

/** One choice for two filters: the state of the minutes, or a failure to send them on. */
export type StatusChoice = MeetingFilters["minutes"] | "push";

export const statusChoiceOf = ({
  minutes,
  failedPushes,
}: Pick<MeetingFilters, "minutes" | "failedPushes">): StatusChoice => (failedPushes ? "push" : minutes);

export const filtersOfStatus = (choice: StatusChoice): Pick<MeetingFilters, "minutes" | "failedPushes"> =>
  choice === "push" ? { minutes: "all", failedPushes: true } : { minutes: choice, failedPushes: false };
