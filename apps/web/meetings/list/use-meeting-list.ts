import { listProjects, type ProjectSummary } from "@rurove/api-client/resources/projects";
import { listSessions, type MeetingList } from "@rurove/api-client/resources/sessions";
import { useCallback, useEffect, useState } from "react";
import { findLostRecording } from "../../kept-here/running-recording";
import { useReturn } from "../../lib/use-return";
import { type MeetingChange, withMeetingChange } from "../../meeting-actions/meeting-change";
import { askedAs } from "../../service/answers";
import { changedPart } from "../../service/changed";
import { getApiClient } from "../../service/registry";
import { useAnswer } from "../../service/use-answer";
import { followMeetings } from "./follow-meetings";
import { markInterrupted } from "./interrupted-recordings";

/** For what nobody tells by itself: new meetings, and how bots fare. */
export const READ_AGAIN_MS = 60_000;

const askForMeetings = askedAs(listSessions, async (client) => {
  const [list, lost] = await Promise.all([listSessions(client), findLostRecording()]);
  return markInterrupted(list, lost);
});

const NO_FOLDERS: readonly ProjectSummary[] = [];

export interface LoadedMeetings {
  /** Null until it has arrived */
  list: MeetingList | null;
  folders: readonly ProjectSummary[];
  /** The first request failed: there is nothing to show. */
  loadFailed: boolean;
  /** A later request failed: what is shown may have changed since, also by what the member has just saved. */
  refreshFailed: "unread" | "saved" | null;
  load: () => void;
  /** Shows at once what the member has changed and asks for the rest; without changes it only asks. Never rejects. */
  refresh: (...changes: MeetingChange[]) => Promise<void>;
}

/** The meetings of the page on screen, kept fresh. */
export function useMeetingList(): LoadedMeetings {
  const { data, isError, refetch } = useAnswer(askForMeetings);
  const folders = useAnswer(listProjects);
  const [hasSaved, setSaved] = useState(false);
  if (hasSaved && !isError) setSaved(false);

  const [meetings] = useState(() => followMeetings(getApiClient(), () => void refetch()));
  useEffect(() => meetings.follow(data?.sessions ?? []), [meetings, data]);
  useEffect(() => meetings.stop, [meetings]);
  useReadAgain(refetch);

  const refresh = useCallback(
    async (...changes: MeetingChange[]) => {
      if (changes.length > 0) changedPart(listSessions, (list) => changes.reduce(withMeetingChange, list));
      const answer = await refetch();
      if (answer.isError && changes.length > 0) setSaved(true);
    },
    [refetch],
  );
  return {
    // Together with the folders' own names
    list: (!folders.isPending && data) || null,
    folders: folders.data?.projects ?? NO_FOLDERS,
    loadFailed: isError && !data,
    refreshFailed: isError && data ? (hasSaved ? "saved" : "unread") : null,
    load: () => void refetch(),
    refresh,
  };
}

/** Once a minute, and when the member comes back to the window, perhaps from another computer. */
function useReadAgain(refetch: (options: { cancelRefetch: false }) => unknown): void {
  const read = useCallback(() => {
    if (document.visibilityState === "visible") void refetch({ cancelRefetch: false });
  }, [refetch]);
  useReturn(read);
  useEffect(() => {
    const timer = setInterval(read, READ_AGAIN_MS);
    return () => clearInterval(timer);
  }, [read]);
}
