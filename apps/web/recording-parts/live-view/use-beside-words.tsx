import { clsx } from "clsx";
import { useIsWide } from "../../lib/viewport";
import type { LiveFinds } from "../../transcript/finds/use-live-finds";
import { TranscriptSearchResultList } from "../../transcript/search/search-result-list";
import { DisplaySettingsPanel } from "../display-settings/display-settings-panel";
import { DisplaySettingsTrigger } from "../display-settings/display-settings-trigger";
import { FontSizeStepper } from "../display-settings/font-size-stepper";
import { displaySettingsOf } from "../display-settings/transcript-display-settings";
import type { useLiveDisplayPrefs } from "../display-settings/use-live-display-prefs";
import type { LanguageChoices } from "../translation/use-language-choices";

interface BesideWordsOptions {
  languages: Pick<LanguageChoices, "t" | "translation">;
  display: ReturnType<typeof useLiveDisplayPrefs>;
  finds: LiveFinds;
  /** The settings have been put away into the bar. */
  isFolded: boolean;
  onFold: (isFolded: boolean) => void;
  /** What takes the same place, and gives way when asked */
  others?: readonly { isShown: boolean; close: () => void }[];
  /** The words are in a window of their own: nothing can be found in them here. */
  isElsewhere?: boolean;
}

/**
 * What a wide window shows beside the words: the sentences that were found, or how the words are displayed. `tool`
 * belongs into the bar, `panel` beside the words.
 */
export function useBesideWords({
  languages: { t, translation },
  display,
  finds: { search, showMatch },
  isFolded,
  onFold,
  others = [],
  isElsewhere = false,
}: BesideWordsOptions) {
  const isWide = useIsWide();
  const settings = displaySettingsOf(t, display);
  const isTranslating = translation.mode !== "off";
  const isTaken = others.some(({ isShown }) => isShown);
  const makeRoom = () => {
    for (const other of others) other.close();
  };
  const hasResults = isWide && !isTaken && !isElsewhere && search.open && search.listOpen;
  const hasSettings = isWide && !isTaken && !hasResults && isTranslating && !isFolded;

  const tool = isTranslating ? (
    <DisplaySettingsTrigger
      {...settings}
      collapsed={!hasSettings}
      onExpand={() => {
        search.setListOpen(false);
        makeRoom();
        onFold(false);
      }}
      onOpen={makeRoom}
      dismissed={hasResults || isTaken}
    />
  ) : (
    <FontSizeStepper {...settings} />
  );
  const panel = (hasResults || hasSettings) && (
    <div
      className={clsx("grid min-h-0 w-77 grid-rows-[minmax(0,1fr)] py-2 pr-4", !hasResults && "items-start")}
    >
      {hasResults ? (
        <TranscriptSearchResultList search={search} onSelect={showMatch} placement="column" />
      ) : (
        <DisplaySettingsPanel {...settings} onCollapse={() => onFold(true)} />
      )}
    </div>
  );
  return { tool, panel };
}
