import type { ApiClient } from "@rurove/api-client/create-client";
import { postRecordingAction } from "@rurove/api-client/resources/recording";
import { endSession } from "@rurove/api-client/resources/sessions";
import { createKeptDraft } from "../../kept-here/kept-draft";
import type { KeptPlace } from "../../kept-here/kept-place";
import { readTexts } from "../../kept-here/kept-texts";
import { recordOf, text } from "../../lib/complete";
import { refusalOf } from "../../service/refusal";

/** A meeting that was stopped, and left before the service had all of it. */
interface LeftStop {
  sessionId: string;
  recorderId: string;
}

export const KEPT_LEFT_STOPS: KeptPlace<LeftStop> = {
  kind: "left stop",
  sessionId: null,
  complete: recordOf<LeftStop>({ sessionId: text, recorderId: text }),
};
const noteOf = (client: ApiClient, { sessionId }: Pick<LeftStop, "sessionId">) =>
  createKeptDraft(client, { ...KEPT_LEFT_STOPS, row: sessionId });

/** Nobody is there any more who would end it once its rest is saved. */
export const noteLeftStop = (client: ApiClient, stop: LeftStop): void => noteOf(client, stop).write(stop);

export const findLeftStops = (client: ApiClient): Promise<LeftStop[]> => readTexts(client, KEPT_LEFT_STOPS);

/** For the recorder that has stopped it. */
export async function endStoppedMeeting(client: ApiClient, stop: LeftStop): Promise<void> {
  const { sessionId, recorderId } = stop;
  await postRecordingAction(client, sessionId, { recorder_id: recorderId, action: "stop" });
  await endSession(client, sessionId, { stop_reason: "user", defer_minutes_generation: true });
  noteOf(client, stop).write(null);
}

/** Somebody has gone on with it: then it is his to end. */
export const forgetLeftStop = (client: ApiClient, stop: Pick<LeftStop, "sessionId">): void =>
  noteOf(client, stop).write(null);

/** Answers whether nobody needs to try it again. */
export async function endLeftMeeting(client: ApiClient, stop: LeftStop): Promise<boolean> {
  try {
    await endStoppedMeeting(client, stop);
  } catch (error) {
    if (refusalOf(error).kind !== "conflict") throw error;
    forgetLeftStop(client, stop);
  }
  return true;
}
