import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { useContext } from "react";
import { useTranslations } from "../../messages";
import { Badge } from "../../ui";
import { isBotLive } from "./meeting-rules";
import { MeetingStatusChip } from "./meeting-status-chip";
import { MeetingSurroundingsContext } from "./use-meeting-facts";

/** A meeting's state, and that it could not be sent on. */
export function MeetingBadges({ row }: { row: MeetingListRow }) {
  const t = useTranslations("common.sessions");
  const { liveBots } = useContext(MeetingSurroundingsContext);
  return (
    <>
      <MeetingStatusChip row={row} live={isBotLive(row, liveBots)} />
      {row.has_failed_push && <Badge tone="danger">{t("pushFailed")}</Badge>}
    </>
  );
}
