import type { ApiClient } from "@rurove/api-client/create-client";
import { getMinutesReview, type MinutesReview } from "@rurove/api-client/resources/minutes";
import { getRecordingState } from "@rurove/api-client/resources/recording";
import { endSession } from "@rurove/api-client/resources/sessions";
import { isUuid } from "@rurove/desktop-contract/record";
import type { PageLoader } from "../navigation/define-route";
import { throwNotFound } from "../navigation/signals";
import { type LoadedAnswer, loadAnswer } from "../service/loaded-answer";
import { refusalOf } from "../service/refusal";
import { getApiClient } from "../service/registry";
import { TitleKeeper } from "../ui";
import { MeetingReviewPage } from "./meeting-review-page";
import { standingOf } from "./versions/standing";

const text = (value: string | string[] | undefined): string | null =>
  typeof value === "string" ? value : null;

/** Whoever stopped the recording may have been gone before the meeting was ended, and nothing else here ends it. */
async function endStopped(
  client: ApiClient,
  loaded: LoadedAnswer<MinutesReview>,
): Promise<LoadedAnswer<MinutesReview>> {
  const { id, source, status } = loaded.value.session;
  if (source !== "live" || status !== "recording") return loaded;
  const { state, can_control } = await getRecordingState(client, id);
  if (state !== "stopped" || !can_control) return loaded;
  await endSession(client, id, { defer_minutes_generation: true });
  return loadAnswer(getMinutesReview, id);
}

/** "/<locale>/meetings/<id>/review" */
export const MeetingReviewRoute: PageLoader = async ({ params, searchParams }) => {
  const { id = "" } = await params;
  const { version, item, segment, external_tools } = await searchParams;
  const isVersion = version === undefined || (typeof version === "string" && /^0*[1-9]\d*$/.test(version));
  if (!isUuid(id) || !isVersion) throwNotFound();

  const wanted = version === undefined ? undefined : Number(version);
  const found = await loadAnswer(getMinutesReview, id, wanted).catch((error: unknown) => {
    // The service names no meeting that the member may not see.
    if (["notFound", "invalid"].includes(refusalOf(error).kind)) throwNotFound();
    throw error;
  });
  const loaded = await endStopped(getApiClient(), found).catch(() => found);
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
