import { clsx } from "clsx";
import type { ComponentProps } from "react";
import type { LiveFinds } from "../../transcript/finds/use-live-finds";
import { TranscriptSearchResultList } from "../../transcript/search/search-result-list";
import { DisplaySettingsPanel } from "../display-settings/display-settings-panel";

interface BesideWordsProps {
  /** While its results are on show; they take the place of the settings. */
  finds: Pick<LiveFinds, "search" | "showMatch"> | null;
  settings: ComponentProps<typeof DisplaySettingsPanel>;
}

/** What a wide window shows beside the words: the sentences that were found, or how the words are displayed. */
export const BesideWords = ({ finds, settings }: BesideWordsProps) => (
  <div className={clsx("grid min-h-0 w-77 grid-rows-[minmax(0,1fr)] py-2 pr-4", !finds && "items-start")}>
    {finds ? (
      <TranscriptSearchResultList search={finds.search} onSelect={finds.showMatch} placement="column" />
    ) : (
      <DisplaySettingsPanel {...settings} />
    )}
  </div>
);
