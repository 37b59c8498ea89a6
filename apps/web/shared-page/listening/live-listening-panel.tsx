import { type ReactNode, useMemo, useState } from "react";
import { MoreIcon, SearchIcon } from "../../icons";
import { storedSwitch } from "../../lib/stored-choice";
import { useStoredState } from "../../lib/use-stored-state";
import { useTranslations } from "../../messages";
import { FADING_WORDS } from "../../recording-parts/live-view/fading-words";
import { LiveFrame } from "../../recording-parts/live-view/live-frame";
import { TranscriptSearchPopover } from "../../transcript/search/search-popover";
import { LiveTranscriptView } from "../../transcript/view/live-transcript-view";
import { BarButton, BottomSheet } from "../../ui";
import { ReaderDisplaySettings } from "../live/reader-display-settings";
import type { LiveReading } from "../live/use-live-reading";
import type { OpenedMeeting } from "../record/use-shared-meeting";
import { useMeetingDate } from "../use-meeting-date";
import { ListenControl } from "./listen-control";
import { translationLanguage } from "./listen-language";
import { ListeningHead } from "./listening-head";
import { MoreSheet } from "./more-sheet";
import { useListening } from "./use-listening";

interface LiveListeningPanelProps extends OpenedMeeting {
  reading: LiveReading;
  /** What has to be said above the words */
  notice: ReactNode;
}

/** A running meeting on a phone: read along, or have the translation read aloud. */
export function LiveListeningPanel({
  client,
  shareId,
  grant,
  meeting,
  reading,
  notice,
}: LiveListeningPanelProps) {
  const { finals, interim, translationDrafts, translating, searchTarget, display, search } = reading;
  const { segments, content } = meeting;
  const t = useTranslations("common.sharing");
  const live = useTranslations("common.live");
  const date = useMeetingDate(content.timezone);
  const canListen = grant.speech_enabled;
  const [sheet, setSheet] = useState<"display" | "more" | null>(null);
  const [showsSpeakers, showSpeakers] = useStoredState(sharedSpeakerNames);
  const listening = useListening({ client, shareId, words: meeting, enabled: canListen });
  const isPair = useMemo(
    () => segments.some((one) => translationLanguage(one.text_original, one.text_translation) !== null),
    [segments],
  );
  const close = () => setSheet(null);
  return (
    <div data-listening="" className="h-full">
      <LiveFrame
        head={<ListeningHead title={content.title} hint={listening.hint} isPair={isPair} />}
        foot={
          // biome-ignore lint/a11y/useSemanticElements: a fieldset would group form fields
          <div
            role="group"
            aria-label={t("phoneControls")}
            className="flex items-center gap-1 border-ink-200 border-t bg-surface px-1.5 pt-1.5 pb-[max(6px,env(safe-area-inset-bottom))] *:min-w-0"
          >
            {reading.canSearch && (
              <BarButton
                ref={search.triggerRef}
                label={t("searchShort")}
                icon={<SearchIcon size={22} />}
                aria-expanded={search.open}
                className="flex-1 text-ink-700"
                onClick={() => (search.open ? search.close() : search.setOpen(true))}
              />
            )}
            <BarButton
              dialog
              label={live("displayPanel")}
              icon={<span className="font-medium text-lg">Aa</span>}
              aria-expanded={sheet === "display"}
              className="flex-1 text-ink-700"
              onClick={() => setSheet("display")}
            />
            {canListen && (
              <ListenControl
                isListening={listening.isListening}
                language={listening.language}
                onToggle={listening.toggle}
                onLanguage={listening.choose}
              />
            )}
            <BarButton
              dialog
              label={t("moreMenu")}
              icon={<MoreIcon size={22} />}
              aria-expanded={sheet === "more"}
              className="flex-1 text-ink-700"
              onClick={() => setSheet("more")}
            />
          </div>
        }
      >
        <div className="flex min-h-0 flex-col">
          {notice}
          {reading.isSilent ? (
            <p role="status" className="phrase m-auto p-6 text-center text-ink-600">
              {t("waiting")}
            </p>
          ) : (
            <div className={`flex-1 ${FADING_WORDS}`}>
              <LiveTranscriptView
                {...display}
                finals={finals}
                interim={interim}
                translationDrafts={translationDrafts}
                translating={translating}
                searchQuery={search.highlight}
                searchTarget={searchTarget}
                speakerLabels={showsSpeakers}
                readingKey={listening.readingKey}
                contentClassName="flex min-h-full flex-col justify-end pt-7 sm:px-4"
                bleed
                tint
              />
            </div>
          )}
        </div>
        {reading.canSearch && <TranscriptSearchPopover search={search} onSelect={reading.showMatch} />}
      </LiveFrame>
      {sheet === "display" && (
        <BottomSheet title={live("displayPanel")} closeLabel={t("close")} onClose={close}>
          <ReaderDisplaySettings
            display={display}
            touch
            speakerNames={{ shown: showsSpeakers, onChange: showSpeakers }}
          />
        </BottomSheet>
      )}
      {sheet === "more" && (
        <MoreSheet
          voice={canListen ? listening.voice : null}
          expiresLine={grant.expires_at && t("linkExpiresAt", { date: date(grant.expires_at) })}
          onClose={close}
        />
      )}
    </div>
  );
}

export const sharedSpeakerNames = storedSwitch("dk.share.speakerNames", true, { on: "shown", off: "hidden" });
