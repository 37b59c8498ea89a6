import { useStoredState } from "../lib/use-stored-state";

export type MeetingsView = "list" | "calendar";

const MEETINGS_VIEW_KEY = "drovemark:sessions:view:v1";

const meetingsViewOf = (stored: string | null): MeetingsView => (stored === "calendar" ? "calendar" : "list");

/** How the member likes to see the meetings, on this computer. */
export const useMeetingsView = () => useStoredState(MEETINGS_VIEW_KEY, meetingsViewOf);
