import type { LinkableMeeting } from "@rurove/api-client/resources/sessions";
import type { Translator } from "../../messages";
import { Notice } from "../../ui";

interface InheritedContextNoticeProps {
  t: Translator<"common.live">;
  /** The meeting that the new one continues */
  source: LinkableMeeting | undefined;
}

/** What the new meeting takes over. */
export const InheritedContextNotice = ({ t, source }: InheritedContextNoticeProps) =>
  source && (
    <Notice tone="info" announce="status">
      {t(noteOf(source))}
    </Notice>
  );

function noteOf({ minutes_status, inherited_context }: LinkableMeeting) {
  if (minutes_status === "draft") return "inheritDraft";
  if (minutes_status === "approved") return "inheritApproved";
  return inherited_context ? "inheritContextOnly" : "inheritEmpty";
}
