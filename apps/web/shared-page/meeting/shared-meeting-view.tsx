import { type ReactNode, useState } from "react";
import { isPhoneViewport } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { FontSizeControl, useReadingSize } from "../../transcript/reading-size";
import { Badge } from "../../ui";
import { ContentHead } from "../content-head";
import type { OpenedMeeting } from "../record/use-shared-meeting";
import { SharedSheets } from "./shared-sheets";

interface SharedMeetingViewProps extends OpenedMeeting {
  /** What has to be said above it */
  notice: ReactNode;
}

/** A meeting that is over: which one it is, and below that as much of it as is shared. */
export function SharedMeetingView({ client, shareId, grant, meeting, notice }: SharedMeetingViewProps) {
  const t = useTranslations("common.sharing");
  const live = useTranslations("common.live");
  // For as long as the page is open: another layout would stop the sound and lose the place.
  const [isPhone] = useState(isPhoneViewport);
  const [size, setSize] = useReadingSize();
  const { content, segments, isComplete } = meeting;
  const { minutes } = content;

  const version = minutes && <Badge tone="approved">{t("version", { version: minutes.version })}</Badge>;
  const fontSize = (minutes || grant.content.transcript) && (
    <FontSizeControl touch={isPhone} label={live("fontSize")} size={size} onChange={setSize} />
  );
  return (
    <>
      <ContentHead content={content} grant={grant} badge={!isPhone && version}>
        {!isPhone && fontSize}
      </ContentHead>
      {notice}
      <SharedSheets
        client={client}
        shareId={shareId}
        content={content}
        transcript={grant.content.transcript}
        segments={segments}
        isComplete={isComplete}
        size={size}
        phone={isPhone ? { version, fontSize } : null}
      />
    </>
  );
}
