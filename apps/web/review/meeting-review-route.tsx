import { type ApiClient, ApiClientError } from "@rurove/api-client/create-client";
import { getMinutesReview, type MinutesReview } from "@rurove/api-client/resources/minutes";
import { getRecordingState } from "@rurove/api-client/resources/recording";
import { endSession } from "@rurove/api-client/resources/sessions";
import { isUuid } from "@rurove/desktop-contract/record";
import type { PageLoader } from "../navigation/define-route";
import { throwNotFound } from "../navigation/signals";
import { getServerClient } from "../service/registry";
import { TitleKeeper } from "../ui";
import { MeetingReviewPage } from "./meeting-review-page";
import { standingOf } from "./versions/standing";

const text = (value: string | string[] | undefined): string | null =>
  typeof value === "string" ? value : null;

/** Whoever stopped the recording may have been gone before the meeting was ended, and nothing else here ends it. */
async function endStopped(client: ApiClient, review: MinutesReview): Promise<MinutesReview> {
  const { id, source, status } = review.session;
  if (source !== "live" || status !== "recording") return review;
  const { state, can_control } = await getRecordingState(client, id);
  if (state !== "stopped" || !can_control) return review;
  await endSession(client, id, { defer_minutes_generation: true });
  return getMinutesReview(client, id);
}

/** "/<locale>/meetings/<id>/review" */
export const MeetingReviewRoute: PageLoader = async ({ params, searchParams }) => {
  const { id = "" } = await params;
  const { version, item, segment, external_tools } = await searchParams;
  const isVersion = version === undefined || (typeof version === "string" && /^0*[1-9]\d*$/.test(version));
  if (!isUuid(id) || !isVersion) throwNotFound();

  const wanted = version === undefined ? undefined : Number(version);
  const client = await getServerClient();
  const loaded = await getMinutesReview(client, id, wanted).catch((error: unknown) => {
    // The service names no meeting that the member may not see.
    if (error instanceof ApiClientError && (error.status === 404 || error.status === 422)) throwNotFound();
    throw error;
  });
  const review = await endStopped(client, loaded).catch(() => loaded);
  return (
    // The latest version is the same page, whether the address names it or not.
    <TitleKeeper key={`${id}:${standingOf(review).isLatest ? "" : version}`}>
      <MeetingReviewPage
        review={review}
        sessionId={id}
        focus={{ item: text(item), segment: text(segment), externalTools: text(external_tools) === "1" }}
      />
    </TitleKeeper>
  );
};
