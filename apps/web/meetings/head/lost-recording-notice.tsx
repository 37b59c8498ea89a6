import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { useLocale } from "use-intl";
import { MicrophoneIcon, WarningIcon } from "../../icons";
import { resumeRecordingPath } from "../../lib/paths";
import { useTranslations } from "../../messages";
import { AppLink } from "../../navigation/app-link";
import { useAppRouter } from "../../navigation/route-context";
import { useMissingWords } from "../../transcript/read/use-missing-words";
import { Button } from "../../ui";

/** Whoever lost the application in the middle of a meeting looks for the way back into it, and for nothing else. */
export function LostRecordingNotice({ row }: { row: MeetingListRow }) {
  const t = useTranslations("common.sessions");
  const live = useTranslations("common.live.lifecycle");
  const locale = useLocale();
  const { push } = useAppRouter();
  const missingWords = useMissingWords(row.id);
  return (
    <div className="mb-3 flex flex-wrap items-center gap-x-3 gap-y-2 bg-warn-50 py-3 pr-4.5 pl-6 text-warn-700 max-sm:px-4 sm:rounded-card">
      <WarningIcon size={20} />
      <p role="status" className="phrase min-w-48 flex-1">
        <AppLink
          href={resumeRecordingPath(locale, row.id)}
          dir="auto"
          className="wrap-anywhere font-semibold underline-offset-3 hover:underline"
        >
          {row.title}
        </AppLink>
        <br />
        {missingWords === null ? t("recordingLost") : missingWords}
      </p>
      <Button
        type="button"
        variant="primary"
        size="lg"
        onClick={() => push(resumeRecordingPath(locale, row.id, { atOnce: true }))}
      >
        <MicrophoneIcon size={18} />
        {live("resumeRecording")}
      </Button>
    </div>
  );
}
