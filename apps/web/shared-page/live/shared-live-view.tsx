import { clsx } from "clsx";
import { useIsWide } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { FADING_WORDS } from "../../recording-parts/live-view/fading-words";
import { TranscriptSearchResultList } from "../../transcript/search/search-result-list";
import { LiveTranscriptView } from "../../transcript/view/live-transcript-view";
import { DisplayPanel } from "./display-panel";
import type { LiveReading } from "./use-live-reading";

interface SharedLiveViewProps {
  reading: LiveReading;
  /** How the words are displayed is asked beside them. */
  hasSettings: boolean;
  onCloseSettings: () => void;
}

/** The words of a meeting that goes on, for somebody who only listens. */
export function SharedLiveView({ reading, hasSettings, onCloseSettings }: SharedLiveViewProps) {
  const t = useTranslations("common.sharing");
  const isWide = useIsWide();
  const { display, search, finals, interim, translationDrafts, translating } = reading;
  const hasColumns = translating && display.layout === "columns" && display.contentMode === "bilingual";
  const hasResults = isWide && !hasSettings && search.open && search.listOpen;
  return (
    <div
      className={clsx(
        "relative grid min-h-0 flex-1 grid-rows-[minmax(0,1fr)] *:min-h-0",
        (hasResults || hasSettings) && "md:grid-cols-[minmax(0,1fr)_auto]",
      )}
    >
      {reading.isSilent ? (
        <p role="status" className="phrase self-center p-6 text-center text-ink-600">
          {t("waiting")}
        </p>
      ) : (
        <div className={FADING_WORDS}>
          <LiveTranscriptView
            {...display}
            finals={finals}
            interim={interim}
            translationDrafts={translationDrafts}
            translating={translating}
            searchQuery={search.highlight}
            searchTarget={reading.searchTarget}
            contentClassName={clsx(
              "mx-auto flex min-h-full w-full flex-col justify-end pt-7 pb-5 pr-22 max-md:pr-4 max-sm:px-2.5",
              hasColumns ? "max-w-7xl" : "max-w-4xl",
            )}
          />
        </div>
      )}
      {hasResults && (
        <div className="grid w-77 grid-rows-[minmax(0,1fr)] py-2 pr-4">
          <TranscriptSearchResultList search={search} onSelect={reading.showMatch} placement="column" />
        </div>
      )}
      {hasSettings && <DisplayPanel display={display} onClose={onCloseSettings} />}
    </div>
  );
}
