import { getMinutesReview, type MinutesReview } from "@rurove/api-client/resources/minutes";
import { useState } from "react";
import { useTranslations } from "../../messages";
import { getApiClient } from "../../service/registry";
import { Button, EmptyState, PageHeader } from "../../ui";

interface WithoutMinutesProps {
  review: MinutesReview;
  onReview: (review: MinutesReview) => void;
}

/** A meeting whose minutes are still to come. */
export function WithoutMinutes({ review, onReview }: WithoutMinutesProps) {
  const t = useTranslations("common.review");
  const [isBusy, setBusy] = useState(false);
  const { id, title, status } = review.session;
  const look = async () => {
    setBusy(true);
    const latest = await getMinutesReview(getApiClient(), id).catch(() => null);
    setBusy(false);
    if (latest) onReview(latest);
  };
  const line = () => {
    if (status === "recording") return t("recordingNotEnded");
    return t(status === "failed" ? "generationFailedTitle" : "noMinutesBody");
  };
  return (
    <div className="max-sm:p-4">
      <PageHeader title={title} />
      <EmptyState
        line={line()}
        action={
          <Button type="button" size="lg" busy={isBusy} onClick={() => void look()}>
            {t("refreshStatus")}
          </Button>
        }
      />
    </div>
  );
}
