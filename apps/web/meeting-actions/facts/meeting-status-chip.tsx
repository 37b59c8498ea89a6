import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { useTranslations } from "../../messages";
import { Badge, type BadgeTone } from "../../ui";
import { isFailedMeeting, isKeptOutBot } from "./meeting-rules";

interface MeetingStatusChipProps {
  row: MeetingListRow;
  /** A meeting bot is in it, and it can be watched */
  live?: boolean;
}

/** The one thing to know about a meeting. */
export function MeetingStatusChip({ row, live = false }: MeetingStatusChipProps) {
  const t = useTranslations("common.sessions");
  const bot = useTranslations("common.meetingBot");
  if (live) return <Badge tone="danger">{bot("live.listChip")}</Badge>;
  if (isKeptOutBot(row)) return <Badge tone="danger">{bot("states.notAdmitted")}</Badge>;
  const [tone, key] = statusOf(row);
  return <Badge tone={tone}>{t.has(key) ? t(key) : t("sessionStatus.unknown")}</Badge>;
}

function statusOf(row: MeetingListRow): [tone: BadgeTone, key: string] {
  if (isFailedMeeting(row)) return ["danger", "minutesStatus.failed"];
  if (row.minutes_status === "approved") return ["approved", "minutesStatus.approved"];
  if (row.minutes_status === "draft") return ["draft", "minutesStatus.draft"];
  if (row.session_status === "generating") return ["neutral", "sessionStatus.generating"];
  if (row.session_status === "transcribing") return ["neutral", "sessionStatus.transcribing"];
  // Nobody here has recorded, or stopped, what came as a file.
  const isFile = row.source === "upload_audio" || row.source === "import_transcript";
  if (isFile || row.session_status !== "recording") return ["neutral", "minutesStatus.none"];
  // A bot that is still in its meeting has no recorder of its own to tell about.
  const isBotInside = row.source === "meeting_bot" && !row.ended_at;
  const recorder = isBotInside ? "recording" : (row.recording_state ?? "unknown");
  return [recorder === "recording" ? "brand" : "warn", `sessionStatus.${recorder}`];
}
