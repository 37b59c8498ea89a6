import { getMinutesReview, type MinutesReview } from "@rurove/api-client/resources/minutes";
import { useEffect, useEffectEvent } from "react";
import { askUntil } from "../awaited/ask-until";
import { beginWaiting } from "../awaited/begin-waiting";
import { callBack } from "../awaited/call-back";
import { useTranslations } from "../messages";
import { changed } from "../service/changed";
import { getApiClient } from "../service/registry";

const isAwaited = ({ session: { status } }: MinutesReview) =>
  status === "recording" || status === "transcribing";

/** Waits for a meeting's transcript, also when the page is left, and hands the meeting on. */
export function useAwaitedTranscript(
  review: MinutesReview,
  sessionId: string,
  onReview: (review: MinutesReview) => void,
): void {
  const t = useTranslations("common.fileImport");
  const handOn = useEffectEvent(onReview);
  const call = useEffectEvent(({ session }: MinutesReview) => {
    // Nobody is called back for a transcript that isn't there.
    if (session.status === "failed") return;
    callBack(sessionId, { tabTitle: t("readyTab"), title: t("readyTitle"), body: session.title });
  });
  const isWaiting = isAwaited(review);
  useEffect(() => {
    if (!isWaiting) return;
    let isOpen = true;
    const client = getApiClient();
    askUntil(
      () => getMinutesReview(client, sessionId),
      (answer) => (isAwaited(answer) ? null : answer),
      beginWaiting(sessionId),
    ).then(
      (arrived) => {
        call(arrived);
        if (isOpen) handOn(arrived);
        else changed(getMinutesReview, sessionId);
      },
      // Somebody else waits now, or nobody may.
      () => {},
    );
    return () => {
      isOpen = false;
    };
  }, [isWaiting, sessionId]);
}
