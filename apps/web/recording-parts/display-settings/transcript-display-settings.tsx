import type { Translator } from "../../messages";
import type {
  DisplayPreferences,
  TranscriptCardMode,
  TranscriptContent,
  TranscriptLayout,
} from "../../transcript/display";
import { DisplayOptionFieldset } from "./display-option-fieldset";
import { FontSizeStepper } from "./font-size-stepper";
import type { useLiveDisplayPrefs } from "./use-live-display-prefs";

export interface TranscriptDisplaySettingsProps extends Omit<DisplayPreferences, "presentationEpoch"> {
  t: Translator<"common.live">;
  onFontSize: (size: number) => void;
  onContentMode: (mode: TranscriptContent) => void;
  onLayout: (layout: TranscriptLayout) => void;
  onCardMode: (mode: TranscriptCardMode) => void;
  /** On phones there is no room for columns, and nothing to point with */
  touch?: boolean;
  /** For views that can do without names */
  speakerNames?: { shown: boolean; onChange: (shown: boolean) => void };
  /** What a choice means in a view where it isn't as usual */
  told?: { sentence?: string; paragraph?: string; translation?: string };
}

type Tip =
  | "bilingual"
  | "translation"
  | "stacked"
  | "columns"
  | "sentence"
  | "paragraph"
  | "namesShown"
  | "namesHidden";

/** What a live view remembers, as its controls take it. */
export const displaySettingsOf = (
  t: Translator<"common.live">,
  display: ReturnType<typeof useLiveDisplayPrefs>,
): TranscriptDisplaySettingsProps => ({
  t,
  fontSize: display.fontSize,
  onFontSize: display.setFontSize,
  contentMode: display.contentMode,
  onContentMode: display.setContentMode,
  layout: display.layout,
  onLayout: display.setLayout,
  cardMode: display.cardMode,
  onCardMode: display.setCardMode,
});

/** How a translated transcript is shown. */
export function TranscriptDisplaySettings({
  t,
  fontSize,
  onFontSize,
  contentMode,
  onContentMode,
  layout,
  onLayout,
  cardMode,
  onCardMode,
  touch = false,
  speakerNames,
  told = {},
}: TranscriptDisplaySettingsProps) {
  const tipOf = (choice: Tip): string =>
    (choice === "translation" && told.translation) || t(`displayTip.${choice}`);
  return (
    <div data-display-settings="" className="flex flex-col gap-3.5">
      <div>
        <p className="mb-[5px] text-ink-600 text-xs">{t("fontSize")}</p>
        <FontSizeStepper t={t} fontSize={fontSize} onFontSize={onFontSize} touch={touch} />
      </div>
      <DisplayOptionFieldset
        touch={touch}
        legend={t("transcriptContent")}
        value={contentMode}
        onChange={onContentMode}
        options={[
          { value: "bilingual", label: t("contentBilingual"), tip: tipOf("bilingual") },
          { value: "translation", label: t("contentTranslationOnly"), tip: tipOf("translation") },
        ]}
        hint={touch ? tipOf(contentMode) : undefined}
      />
      {!touch && (
        <DisplayOptionFieldset
          legend={t("sourceTranslationLayout")}
          value={layout}
          onChange={onLayout}
          options={[
            { value: "stacked", label: t("layoutStacked"), tip: tipOf("stacked") },
            { value: "columns", label: t("layoutColumns"), tip: tipOf("columns") },
          ]}
          disabled={contentMode === "translation"}
        />
      )}
      <DisplayOptionFieldset
        touch={touch}
        legend={t("transcriptCardMode")}
        value={cardMode}
        onChange={onCardMode}
        options={[
          { value: "sentence", label: t("cardModeSentence"), tip: tipOf("sentence") },
          { value: "paragraph", label: t("cardModeParagraph"), tip: tipOf("paragraph") },
        ]}
        hint={
          told[cardMode] ?? t(cardMode === "paragraph" ? "cardModeHintParagraph" : "cardModeHintSentence")
        }
      />
      {speakerNames && (
        <DisplayOptionFieldset
          touch={touch}
          legend={t("speakerNames")}
          value={speakerNames.shown ? "shown" : "hidden"}
          onChange={(value) => speakerNames.onChange(value === "shown")}
          options={[
            { value: "shown", label: t("speakerNamesShow"), tip: tipOf("namesShown") },
            { value: "hidden", label: t("speakerNamesHide"), tip: tipOf("namesHidden") },
          ]}
          hint={tipOf(speakerNames.shown ? "namesShown" : "namesHidden")}
        />
      )}
    </div>
  );
}
