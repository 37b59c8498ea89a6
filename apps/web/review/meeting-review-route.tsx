import type { AskingClient } from "@rurove/api-client/create-client";
import { getMinutesReview, type MinutesReview } from "@rurove/api-client/resources/minutes";
import { getRecordingState } from "@rurove/api-client/resources/recording";
import { endSession } from "@rurove/api-client/resources/sessions";
import { isUuid } from "@rurove/desktop-contract/record";
import { resumeRecordingPath } from "../lib/paths";
import type { PageLoader } from "../navigation/define-route";
import { throwNotFound, throwRedirect } from "../navigation/signals";
import { changeOf } from "../saving/change-texts";
import { sendChange } from "../saving/send-change";
import { type LoadedAnswer, loadAnswer } from "../service/loaded-answer";
import { refusalOf } from "../service/refusal";
import { getApiClient } from "../service/registry";
import { TitleKeeper } from "../ui";
import { MeetingReviewPage } from "./meeting-review-page";
import { standingOf } from "./versions/standing";

const HELD = ["paused", "interrupted"];

const text = (value: string | string[] | undefined): string | null =>
  typeof value === "string" ? value : null;

/** A recording of which the meeting doesn't know yet that it is over, or that isn't. */
async function followRecording(
  client: AskingClient,
  loaded: LoadedAnswer<MinutesReview>,
  locale: string,
): Promise<LoadedAnswer<MinutesReview>> {
  const { id, source, status } = loaded.value.session;
  if (source !== "live" || status !== "recording") return loaded;
  const recording = await getRecordingState(client, id).catch(() => null);
  if (!recording) return loaded;
  const isOver = recording.state === "stopped";
  const isRunning = recording.lease_active && !HELD.includes(recording.state);
  // Nobody is recording at this moment: old links lead where the list of meetings does.
  if (!isOver && !isRunning) throwRedirect(resumeRecordingPath(locale, id));
  if (!isOver || !recording.can_control) return loaded;
  // Whoever stopped it may have been gone before the meeting was ended, and nothing else here ends it.
  const ended = sendChange(
    {
      of: `minutes ${id}`,
      texts: changeOf(loaded.value.session.title),
      send: (whole) => endSession(whole, id, { defer_minutes_generation: true }),
      ifLost: "again",
    },
    () => true,
  );
  return ended.then(() => loadAnswer(getMinutesReview, id)).catch(() => loaded);
}

/** "/<locale>/meetings/<id>/review" */
export const MeetingReviewRoute: PageLoader = async ({ params, searchParams }) => {
  const { id = "", locale = "" } = await params;
  const { version, item, segment, external_tools } = await searchParams;
  const isVersion = version === undefined || (typeof version === "string" && /^0*[1-9]\d*$/.test(version));
  if (!isUuid(id) || !isVersion) throwNotFound();

  const wanted = version === undefined ? undefined : Number(version);
  const found = await loadAnswer(getMinutesReview, id, wanted).catch((error: unknown) => {
    // The service names no meeting that the member may not see.
    if (["notFound", "invalid"].includes(refusalOf(error).kind)) throwNotFound();
    throw error;
  });
  const loaded = await followRecording(getApiClient(), found, locale);
  return (
    // The latest version is the same page, whether the address names it or not.
    <TitleKeeper key={`${id}:${standingOf(loaded.value).isLatest ? "" : version}`}>
      <MeetingReviewPage
        loaded={loaded}
        sessionId={id}
        focus={{ item: text(item), segment: text(segment), externalTools: text(external_tools) === "1" }}
      />
    </TitleKeeper>
  );
};
