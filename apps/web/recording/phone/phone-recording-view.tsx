import { useState } from "react";
import { BesideLiveAssistant } from "../../assistant/live/beside-live-assistant";
import { useSelected } from "../../lib/store";
import { storedSwitch } from "../../lib/stored-choice";
import { useStoredState } from "../../lib/use-stored-state";
import { LiveFrame } from "../../recording-parts/live-view/live-frame";
import { LiveWords } from "../../recording-parts/live-view/live-words";
import { BesideLiveShare } from "../../sharing/beside-live-share";
import { MarkSpeaker } from "../../transcript/finds/live-find-tools";
import { MarksSheet } from "../../transcript/marks/marks-sheet";
import { TranscriptSearchPopover } from "../../transcript/search/search-popover";
import type { LivePage } from "../live-page";
import { canChangeLanguages } from "../recorder/what-can-be-done";
import { NoticeSheet } from "../running/notice-sheet";
import { useFocusOnWords } from "../running/use-focus-on-words";
import { useWordTools } from "../running/use-word-tools";
import { PhoneLanguageSheet } from "./phone-language-sheet";
import { PhoneLiveBar, type PhoneSheet } from "./phone-live-bar";
import { PhoneLiveHeader } from "./phone-live-header";
import { PhoneMenuSheet } from "./phone-menu-sheet";
import { PhoneMicrophoneSheet } from "./phone-microphone-sheet";
import { PhoneStopSheet } from "./phone-stop-sheet";
import { PhoneTranslationSheet } from "./phone-translation-sheet";

/** The same recording in a window as narrow as a phone: one bar, and a sheet for everything else. */
export function PhoneRecordingView({ page }: { page: LivePage }) {
  const [sheet, setSheet] = useState<PhoneSheet | null>(null);
  const [showsSpeakers, showSpeakers] = useStoredState(phoneSpeakerNames);
  const { finds, assistant, share } = useWordTools(page);
  const { search, marks } = finds;
  const close = () => setSheet(null);
  const words = useFocusOnWords();
  return (
    <div data-phone-recording="" className="h-full">
      <LiveFrame
        head={<PhoneLiveHeader page={page} isMenuOpen={sheet === "menu"} onMenu={() => setSheet("menu")} />}
        foot={<PhoneLiveBar page={page} onOpen={setSheet} assistant={assistant} />}
      >
        <BesideLiveShare share={share}>
          <BesideLiveAssistant assistant={assistant}>
            <div ref={words} className="col-start-1 row-start-1">
              <LiveWords
                {...page}
                {...finds.inView}
                fetched={finds.fetched}
                highlight={assistant.highlight}
                speakerLabels={showsSpeakers}
              />
            </div>
            <TranscriptSearchPopover search={search} onSelect={finds.showMatch} className="top-2" />
            <NoticeSheet page={page} />
          </BesideLiveAssistant>
        </BesideLiveShare>
      </LiveFrame>
      {sheet === "microphone" && <PhoneMicrophoneSheet page={page} onClose={close} />}
      {sheet === "stop" && <PhoneStopSheet page={page} onClose={close} />}
      {sheet === "language" && <LanguageSheet page={page} onClose={close} />}
      {sheet === "menu" && (
        <PhoneMenuSheet
          page={page}
          speakerNames={{ shown: showsSpeakers, onChange: showSpeakers }}
          markCount={marks?.marks.length ?? null}
          onClose={close}
          onSearch={() => search.setOpen(true)}
          onMarks={() => setSheet("marks")}
          share={share}
        />
      )}
      {sheet === "marks" && marks && (
        <MarksSheet
          marks={marks}
          speaker={(mark) => <MarkSpeaker words={page.words} mark={mark} />}
          how="liveTouch"
          onJump={finds.showMark}
          onUnmark={marks.unmark}
          onClose={close}
        />
      )}
    </div>
  );
}

export const phoneSpeakerNames = storedSwitch("dk.live.phoneSpeakerNames", true, {
  on: "shown",
  off: "hidden",
});

function LanguageSheet({ page: { recorder, languages }, onClose }: { page: LivePage; onClose: () => void }) {
  const canChange = useSelected(recorder.state, canChangeLanguages);
  if (languages.translationEnabled || languages.translationPaused)
    return <PhoneTranslationSheet {...languages} disabled={!canChange} onClose={onClose} />;
  return (
    <PhoneLanguageSheet
      t={languages.t}
      locale={languages.locale}
      title={languages.t("startPanel.language")}
      value={languages.sourceLanguage}
      automatic
      onPick={(code) => canChange && languages.onLanguage(code)}
      onClose={onClose}
    />
  );
}
