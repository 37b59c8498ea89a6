import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import { useLocale } from "use-intl";
import { useTranslations } from "../../messages";
import { AppLink } from "../../navigation/app-link";
import { buttonLook, EmptyState } from "../../ui";
import { MeetingHead } from "../meeting-head";

/** There are no minutes because it isn't time yet. */
export function MinutesMissingPage({ review: { session } }: { review: MinutesReview }) {
  const t = useTranslations("common.review");
  const live = useTranslations("common.live");
  const locale = useLocale();
  return (
    <div data-full-bleed="" className="flex flex-col">
      <MeetingHead sessionId={session.id} title={session.title} />
      <EmptyState
        line={
          <>
            <b className="mb-1 block font-semibold text-ink-900 text-md">{t("noMinutesTitle")}</b>
            {t(session.status === "recording" ? "recordingNotEnded" : "noMinutesBody")}
          </>
        }
        action={
          <AppLink href={`/${locale}/meetings`} {...buttonLook({ size: "lg" })}>
            {live("backToMeetings")}
          </AppLink>
        }
      />
    </div>
  );
}
