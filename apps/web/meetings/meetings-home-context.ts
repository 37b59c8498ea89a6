import type { ProjectSummary } from "@rurove/api-client/resources/projects";
import { createContext, useContext } from "react";
import type { MeetingChange } from "./actions/meeting-change";
import type { MeetingDialogRequest } from "./actions/meeting-dialog";

/** What every view of the meetings needs beside the meetings themselves. */
export interface MeetingsHome {
  folders: readonly ProjectSummary[];
  /** Meetings with a bot in them can be watched. */
  liveBots: boolean;
  /** Takes in what the member has done to one meeting, and says so. */
  onChanged: (change: MeetingChange) => void;
  /** Takes in what was done to many meetings; resolves when the list is up to date again, or could not be. */
  onBulkFinished: (changes: readonly MeetingChange[]) => Promise<void>;
  showSuccess: (text: string) => void;
  openDialog: (request: MeetingDialogRequest) => void;
}

export const MeetingsHomeContext = createContext<MeetingsHome | null>(null);

export function useMeetingsHome(): MeetingsHome {
  const home = useContext(MeetingsHomeContext);
  if (!home) throw new Error("Only parts of the meetings home can use this.");
  return home;
}
