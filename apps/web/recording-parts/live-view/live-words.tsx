import { clsx } from "clsx";
import { useMemo, useSyncExternalStore } from "react";
import { useIsPhone } from "../../lib/viewport";
import type { DisplayPreferences } from "../../transcript/display";
import { interimOf, type LiveTranscriptStore } from "../../transcript/live/create-live-transcript";
import { mergeStoredSegments } from "../../transcript/live/merge-stored-segments";
import type { StoredSegment } from "../../transcript/live/stored-segment";
import { withComingLines } from "../../transcript/live/with-coming-lines";
import { LiveTranscriptView, type LiveTranscriptViewProps } from "../../transcript/view/live-transcript-view";
import type { LanguageChoices } from "../translation/use-language-choices";
import { FADING_WORDS } from "./fading-words";

interface LiveWordsProps
  extends Pick<
    LiveTranscriptViewProps,
    "highlight" | "speakerLabels" | "searchQuery" | "searchTarget" | "marking" | "compact"
  > {
  words: LiveTranscriptStore;
  languages: Pick<LanguageChoices, "translation">;
  display: DisplayPreferences;
  /** Beside something else, without the room of a page of its own */
  narrow?: boolean;
  /** Sentences that were looked for and may not be here */
  fetched?: readonly StoredSegment[];
}

const NONE: readonly never[] = [];

/** The one part of the page that is drawn anew with every word. */
export function LiveWords({
  words,
  languages,
  display,
  narrow = false,
  fetched = NONE,
  ...view
}: LiveWordsProps) {
  const transcript = useSyncExternalStore(words.subscribe, words.read);
  const { finals, speakers, translationDrafts, coming } = transcript;
  const merged = useMemo(() => mergeStoredSegments(finals, fetched), [finals, fetched]);
  const lines = useMemo(() => withComingLines(merged, coming), [merged, coming]);
  const isPhone = useIsPhone();
  const isTranslating = languages.translation.mode !== "off";
  const hasColumns = isTranslating && display.layout === "columns" && display.contentMode === "bilingual";
  return (
    <div
      data-columns={hasColumns || undefined}
      className={clsx(
        FADING_WORDS,
        // The first scroll bar doesn't push the words aside, and the notices stay in line with them.
        !narrow && "md:[&_section]:[scrollbar-gutter:stable_both-edges]",
        // What is free at their right, before a panel, is free at their left, too.
        !narrow && "3xl:pl-(--free)",
      )}
    >
      <LiveTranscriptView
        finals={lines}
        speakerOrder={speakers}
        interim={interimOf(transcript)}
        translationDrafts={translationDrafts}
        translating={isTranslating}
        fontSize={display.fontSize}
        layout={display.layout}
        contentMode={display.contentMode}
        cardMode={display.cardMode}
        presentationEpoch={display.presentationEpoch}
        phoneRecording={isPhone && !view.compact}
        bleed={!view.compact}
        contentClassName={clsx(
          "pt-7 pb-5",
          // The first words stand where all later ones will: right above the bar. With the speakers' margin on the other
          // side, too, they are in the middle, if there is room for that.
          narrow
            ? "pr-5 pl-1"
            : "mx-auto flex min-h-full w-full flex-col justify-end pr-22 max-md:pr-4 max-sm:px-2.5 @max-[56rem]/words:pr-4",
          !narrow && [hasColumns ? "max-w-7xl" : "max-w-4xl", "3xl:max-w-(--column)"],
        )}
        {...view}
      />
    </div>
  );
}
