import { storedOption } from "../lib/stored-choice";
import { useStoredState } from "../lib/use-stored-state";

export type MeetingsView = "list" | "calendar";

/** How the member likes to see the meetings, on this computer. */
export const meetingsView = storedOption("drovemark:sessions:view:v1", ["list", "calendar"], "list");

export const useMeetingsView = () => useStoredState<MeetingsView>(meetingsView);
