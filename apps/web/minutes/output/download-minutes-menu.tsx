import { ChevronDownIcon, DocumentIcon, DownloadIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { buttonLook, PopoverMenu } from "../../ui";
import { MINUTES_FILE_FORMATS, MINUTES_FILES, type MinutesFileFormat } from "./download-minutes-file";
import type { PreparedMinutes } from "./use-minutes-document";

/** What the buttons that save files need of the minutes on screen */
export interface MinutesFileOutput {
  document: PreparedMinutes;
  download: (format: MinutesFileFormat) => void;
}

/** Approved minutes as files for other programs. */
export function DownloadMinutesMenu({ output: { document, download } }: { output: MinutesFileOutput }) {
  const t = useTranslations("common.review.document");
  const isReady = document.status === "ready";
  return (
    <PopoverMenu
      label={t("format")}
      onOpen={() => document.status === "failed" && document.retry()}
      trigger={
        <>
          <DownloadIcon />
          {t("download")}
          <ChevronDownIcon size={14} />
        </>
      }
      triggerLook={buttonLook({ size: "lg" })}
      items={MINUTES_FILE_FORMATS.map((format) => ({
        key: format,
        label: MINUTES_FILES[format],
        lead: <DocumentIcon />,
        hint: isReady ? undefined : t("preparing"),
        disabled: !isReady,
        onSelect: () => download(format),
      }))}
    />
  );
}
