import { ASSISTANT_TRIGGER, type LiveAssistant } from "../../assistant/live/use-live-assistant";
import { LanguageGlobeIcon, PauseIcon, PlayIcon, SparkleIcon, StopIcon } from "../../icons";
import { useSelected } from "../../lib/store";
import { useTranslations } from "../../messages";
import { isResumable } from "../../recording-parts/controls/is-resumable";
import { transportTexts } from "../../recording-parts/controls/recording-transport";
import { BarButton, SourceLevelMeter } from "../../ui";
import type { LivePage } from "../live-page";
import { shownLifecycle } from "../recorder/live-state";
import { barLevel } from "../recorder/shown-level";
import { canPauseOrResume } from "../recorder/what-can-be-done";

export type PhoneSheet = "microphone" | "stop" | "language" | "menu" | "marks";

interface PhoneLiveBarProps {
  page: LivePage;
  onOpen: (sheet: PhoneSheet) => void;
  assistant: LiveAssistant;
}

/** The recording under the thumb. */
export function PhoneLiveBar({ page: { recorder, languages }, onOpen, assistant }: PhoneLiveBarProps) {
  const { t, translation, translationEnabled, translationPaused } = languages;
  const assistantText = useTranslations("common.assistant");
  const lifecycle = useSelected(recorder.state, shownLifecycle);
  const canToggle = useSelected(recorder.state, canPauseOrResume);
  const isTranslating = translation.mode !== "off";
  const hasTranslation = translationEnabled || translationPaused;
  const languageLabel = hasTranslation ? "translateToggle" : "startPanel.languageSection";
  return (
    <footer
      data-phone-live-bar=""
      className="grid grid-cols-5 items-end border-ink-200 border-t bg-surface px-1.5 pt-2 pb-[max(10px,env(safe-area-inset-bottom))]"
    >
      <BarButton
        dialog
        label={t("sourceStatusMic")}
        icon={<Meter recorder={recorder} />}
        onClick={() => onOpen("microphone")}
      />
      <BarButton
        label={transportTexts(t, lifecycle).pauseLabel}
        disabled={!canToggle}
        icon={
          <span className="grid size-12 place-items-center rounded-full bg-brand-soft text-brand-700">
            {isResumable(lifecycle) ? <PlayIcon size={20} /> : <PauseIcon size={20} />}
          </span>
        }
        onClick={() => void recorder.togglePause()}
      />
      <BarButton
        dialog
        label={t("phone.stopShort")}
        className="font-semibold text-danger-600"
        icon={
          <span className="grid size-14 place-items-center rounded-full bg-rec-fill text-white">
            <StopIcon size={22} />
          </span>
        }
        onClick={() => onOpen("stop")}
      />
      <BarButton
        dialog
        label={t(isTranslating ? "phone.translating" : languageLabel)}
        className={isTranslating ? "font-semibold text-brand-700" : undefined}
        icon={<LanguageGlobeIcon size={22} />}
        onClick={() => onOpen("language")}
      />
      {assistant.isOffered && (
        <BarButton
          label={t("phone.aiShort")}
          name={assistantText("name")}
          icon={<SparkleIcon size={22} />}
          aria-expanded={assistant.isShown}
          className={assistant.isShown ? "font-semibold text-brand-700" : undefined}
          onClick={assistant.toggle}
          {...ASSISTANT_TRIGGER}
        />
      )}
    </footer>
  );
}

function Meter({ recorder }: Pick<LivePage, "recorder">) {
  const level = useSelected(recorder.state, barLevel);
  return (
    <span className="grid h-8 w-12 place-items-center rounded-full bg-ink-100">
      <SourceLevelMeter level={level} />
    </span>
  );
}
