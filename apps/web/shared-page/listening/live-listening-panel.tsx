import type { ApiClient } from "@rurove/api-client/create-client";
import type { TranscriptSearchMatch } from "@rurove/api-client/resources/transcript";
import { useMemo, useState } from "react";
import { MoreIcon, SearchIcon } from "../../icons";
import { useStoredState } from "../../lib/use-stored-state";
import { type Translator, useTranslations } from "../../messages";
import {
  displaySettingsOf,
  TranscriptDisplaySettings,
} from "../../recording-parts/display-settings/transcript-display-settings";
import type { useLiveDisplayPrefs } from "../../recording-parts/display-settings/use-live-display-prefs";
import { LiveFrame } from "../../recording-parts/live-view/live-frame";
import { TranscriptSearchPopover } from "../../transcript/search/search-popover";
import type { TranscriptSearchView } from "../../transcript/search/use-transcript-search";
import { LiveTranscriptView, type LiveTranscriptViewProps } from "../../transcript/view/live-transcript-view";
import { BarButton, BottomSheet, ErrorNoticeWithRetry } from "../../ui";
import type { ShownWords } from "./create-listening";
import { ListenControl } from "./listen-control";
import { translationLanguage } from "./listen-language";
import { ListeningHead } from "./listening-head";
import { MoreSheet } from "./more-sheet";
import { useListening } from "./use-listening";

interface LiveListeningPanelProps {
  client: ApiClient;
  shareId: string;
  title: string;
  meeting: ShownWords;
  /** The same words as lines, how they are displayed, and what is searched for in them */
  reading: Pick<
    LiveTranscriptViewProps,
    "finals" | "interim" | "translationDrafts" | "translating" | "searchTarget"
  > & {
    display: ReturnType<typeof useLiveDisplayPrefs>;
    search: TranscriptSearchView;
    canSearch: boolean;
    showMatch: (match: TranscriptSearchMatch) => void;
  };
  /** Words for the display settings */
  displayText: Translator<"common.live">;
  canListen: boolean;
  isOffline: boolean;
  onRetry: () => void;
  /** Until when the link is good */
  expiresLine: string | null;
}

/** A running meeting on a phone: read along, or have the translation read aloud. */
export function LiveListeningPanel(props: LiveListeningPanelProps) {
  const { client, shareId, title, meeting, reading, displayText, canListen, expiresLine } = props;
  const { finals, interim, translationDrafts, translating, searchTarget, display, search } = reading;
  const t = useTranslations("common.sharing");
  const [sheet, setSheet] = useState<"display" | "more" | null>(null);
  const [showsSpeakers, showSpeakers] = useStoredState("dk.share.speakerNames", isShownText, shownText);
  const listening = useListening({ client, shareId, words: meeting, enabled: canListen });
  const { segments } = meeting;
  const isPair = useMemo(
    () => segments.some((one) => translationLanguage(one.text_original, one.text_translation) !== null),
    [segments],
  );
  const isEmpty = finals.length + interim.length + (translationDrafts?.length ?? 0) === 0;
  const close = () => setSheet(null);
  return (
    <>
      <LiveFrame
        head={<ListeningHead title={title} hint={listening.hint} isPair={isPair} />}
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
              label={displayText("displayPanel")}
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
          {props.isOffline && (
            <div className="px-3 pb-2">
              <ErrorNoticeWithRetry message={t("offline")} retryLabel={t("retry")} onRetry={props.onRetry} />
            </div>
          )}
          {isEmpty ? (
            <p role="status" className="phrase m-auto p-6 text-center text-ink-600">
              {t("waiting")}
            </p>
          ) : (
            <div className="min-h-0 flex-1">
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
                bleed
                tint
              />
            </div>
          )}
        </div>
        {reading.canSearch && <TranscriptSearchPopover search={search} onSelect={reading.showMatch} />}
      </LiveFrame>
      {sheet === "display" && (
        <BottomSheet title={displayText("displayPanel")} closeLabel={t("close")} onClose={close}>
          <TranscriptDisplaySettings
            {...displaySettingsOf(displayText, display)}
            touch
            speakerNames={{ shown: showsSpeakers, onChange: showSpeakers }}
          />
        </BottomSheet>
      )}
      {sheet === "more" && (
        <MoreSheet voice={canListen ? listening.voice : null} expiresLine={expiresLine} onClose={close} />
      )}
    </>
  );
}

const isShownText = (stored: string | null) => stored !== "hidden";
const shownText = (isShown: boolean) => (isShown ? "shown" : "hidden");
