import { useTranslations } from "../../messages";
import {
  displaySettingsOf,
  TranscriptDisplaySettings,
  type TranscriptDisplaySettingsProps,
} from "../../recording-parts/display-settings/transcript-display-settings";
import type { LiveReading } from "./use-live-reading";

interface ReaderDisplaySettingsProps
  extends Pick<LiveReading, "display">,
    Pick<TranscriptDisplaySettingsProps, "touch" | "speakerNames"> {}

/** How the words are displayed to somebody who reads along. */
export function ReaderDisplaySettings({ display, ...settings }: ReaderDisplaySettingsProps) {
  const live = useTranslations("common.live");
  const t = useTranslations("common.sharing");
  return (
    <TranscriptDisplaySettings
      {...displaySettingsOf(live, display)}
      {...settings}
      told={{
        sentence: t("readerSentence"),
        paragraph: t("readerParagraph"),
        translation: t("readerTranslation"),
      }}
    />
  );
}
