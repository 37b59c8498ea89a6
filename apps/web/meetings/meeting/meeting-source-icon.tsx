import type { MeetingSource } from "@rurove/api-client/resources/sessions";
import { DocumentIcon, UploadIcon } from "../../icons";
import { useTranslations } from "../../messages";

/** Marks meetings that were not recorded here; for the others it keeps the place, so that titles line up. */
export function MeetingSourceIcon({ source }: { source: MeetingSource }) {
  const t = useTranslations("common.sessions");
  return (
    <span className="w-4 flex-none text-ink-400">
      {source === "import_transcript" && <DocumentIcon label={t("sourceImportTranscript")} />}
      {source === "upload_audio" && <UploadIcon label={t("sourceUploadAudio")} />}
    </span>
  );
}
