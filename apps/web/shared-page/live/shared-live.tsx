import { type ReactNode, useRef, useState } from "react";
import { TranslateLettersIcon } from "../../icons";
import { isPhoneViewport, useIsWide } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { TranscriptSearchPanel } from "../../transcript/search/search-panel";
import { TranscriptSearchTrigger } from "../../transcript/search/search-trigger";
import { ToolButton } from "../../ui";
import { ContentHead } from "../content-head";
import { LiveListeningPanel } from "../listening/live-listening-panel";
import type { OpenedMeeting } from "../record/use-shared-meeting";
import { SharedLiveView } from "./shared-live-view";
import { useLiveReading } from "./use-live-reading";

interface SharedLiveProps extends OpenedMeeting {
  /** What has to be said above the words */
  notice: ReactNode;
}

/** A meeting that goes on: its words, and beside its name how to find and to display them. */
export function SharedLive({ client, shareId, grant, meeting, notice }: SharedLiveProps) {
  const t = useTranslations("common.live");
  const isWide = useIsWide();
  const reading = useLiveReading({ client, shareId, grant, meeting });
  const { search, canSearch } = reading;
  const [hasSettings, setSettings] = useState(false);
  const trigger = useRef<HTMLButtonElement>(null);
  // In a wide window both want the place beside the words.
  if (hasSettings && isWide && search.open && search.listOpen) setSettings(false);

  // For as long as the page is open: another layout would stop what is read aloud.
  const [isPhone] = useState(isPhoneViewport);
  if (isPhone)
    return (
      <LiveListeningPanel
        client={client}
        shareId={shareId}
        grant={grant}
        meeting={meeting}
        reading={reading}
        notice={notice}
      />
    );

  const openSettings = () => {
    if (isWide) search.setListOpen(false);
    setSettings(true);
  };
  const closeSettings = () => {
    setSettings(false);
    trigger.current?.focus();
  };
  return (
    <>
      <ContentHead content={meeting.content} grant={grant}>
        {canSearch && (
          <>
            <TranscriptSearchTrigger search={search} bar="replaces" />
            <TranscriptSearchPanel
              search={search}
              onSelect={reading.showMatch}
              placement="inline"
              list={isWide ? undefined : "drop"}
            />
          </>
        )}
        <ToolButton
          ref={trigger}
          aria-expanded={hasSettings}
          onClick={hasSettings ? closeSettings : openSettings}
        >
          <TranslateLettersIcon size={18} />
          {t("displayPanel")}
        </ToolButton>
      </ContentHead>
      {notice}
      <SharedLiveView reading={reading} hasSettings={hasSettings} onCloseSettings={closeSettings} />
    </>
  );
}
