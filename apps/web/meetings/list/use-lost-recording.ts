import type { MeetingList, MeetingListRow } from "@rurove/api-client/resources/sessions";
import { useState } from "react";
import { findLostRecording } from "../../kept-here/running-recording";
import { useAnswer } from "../../service/use-answer";

/**
 * The recording that went with the application, as long as it can be resumed. It is there from the first picture of the
 * list on or not at all: nothing moves under whoever is looking.
 */
export function useLostRecording(list: MeetingList | null): MeetingListRow | null {
  const { data: lost } = useAnswer(findLostRecording);
  const row = lost ? list?.sessions.find(({ id }) => id === lost) : undefined;
  const waiting = row?.session_status === "recording" && row.recording_state === "interrupted" ? row : null;
  const [wasThere, setWasThere] = useState<boolean | null>(null);
  if (list && lost !== undefined && wasThere === null) setWasThere(waiting !== null);
  return wasThere ? waiting : null;
}
