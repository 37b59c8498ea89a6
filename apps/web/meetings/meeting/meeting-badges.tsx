import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { useTranslations } from "../../messages";
import { Badge } from "../../ui";
import { useMeetingsHome } from "../meetings-home-context";
import { isBotLive } from "./meeting-rules";
import { MeetingStatusChip } from "./meeting-status-chip";

/** A meeting's state, and that it could not be sent on. */
export function MeetingBadges({ row }: { row: MeetingListRow }) {
  const t = useTranslations("common.sessions");
  const { liveBots } = useMeetingsHome();
  return (
    <>
      <MeetingStatusChip row={row} live={isBotLive(row, liveBots)} />
      {row.has_failed_push && <Badge tone="danger">{t("pushFailed")}</Badge>}
    </>
  );
}
