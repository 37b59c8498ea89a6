import { createContext } from "react";
import { useRequiredContext } from "../lib/use-required-context";
import type { ChangeableMeeting } from "./facts/meeting-rules";
import type { MeetingChange } from "./meeting-change";

/** A question before an action is carried out */
export interface MeetingDialogRequest {
  action: "rename" | "move" | "delete";
  row: ChangeableMeeting;
  /** Gets the focus at the end */
  returnFocus: HTMLElement | null;
}

export interface MeetingDialogProps extends Omit<MeetingDialogRequest, "action"> {
  onClose: () => void;
}

/** The page around meetings that can be changed. */
export interface MeetingActionHost {
  /** Shows at once what was done and asks the service for the rest; without changes it only asks. Never rejects. */
  refresh: (...changes: MeetingChange[]) => Promise<void>;
  showSuccess: (text: string) => void;
  /** For a failure that has no place on the page any more; the title says which meeting it was. */
  showFailure: (errorCode: string, title: string) => void;
  openDialog: (request: MeetingDialogRequest) => void;
}

export const MeetingActionHostContext = createContext<MeetingActionHost | null>(null);
export const useMeetingActionHost = () =>
  useRequiredContext(MeetingActionHostContext, "MeetingActionsProvider");
