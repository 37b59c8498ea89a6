import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { useTranslations } from "../../messages";
import { useMeetingFacts } from "../meeting/use-meeting-facts";

const SOURCES = { import_transcript: "sourceImportTranscript", upload_audio: "sourceUploadAudio" } as const;

/** Under the title of a meeting's sheet: whose and where, when, how long and where from. */
export function PhoneMeetingDetails({ row }: { row: MeetingListRow }) {
  const t = useTranslations("common.sessions");
  const { folder, creatorInFull, dateTime, duration } = useMeetingFacts(row);
  const source = row.source in SOURCES && t(SOURCES[row.source as keyof typeof SOURCES]);
  return (
    <span className="num">
      {folder} · {creatorInFull}
      <br />
      {[dateTime, duration, source].filter(Boolean).join(" · ")}
    </span>
  );
}
