import { BesideLiveAssistant } from "../../assistant/live/beside-live-assistant";
import { PipWindowIcon, SettingsIcon, WarningIcon } from "../../icons";
import { useSelected } from "../../lib/store";
import { storedSwitch } from "../../lib/stored-choice";
import { useStoredState } from "../../lib/use-stored-state";
import { IconToolButton } from "../../recording-parts/controls/icon-tool-button";
import { RecordingTransport, transportTexts } from "../../recording-parts/controls/recording-transport";
import { LiveBody, LiveFoot, LiveFrame } from "../../recording-parts/live-view/live-frame";
import { LiveWords } from "../../recording-parts/live-view/live-words";
import { useBesideWords } from "../../recording-parts/live-view/use-beside-words";
import { TranslationNote } from "../../recording-parts/translation/translation-note";
import { BesideLiveShare } from "../../sharing/beside-live-share";
import { Button, EditableTitle, RecordingBar } from "../../ui";
import type { LivePage } from "../live-page";
import { shownLifecycle } from "../recorder/live-state";
import { canPauseOrResume } from "../recorder/what-can-be-done";
import type { SmallWindowControl } from "../small-window/use-small-window";
import { AudioTools } from "../sources/audio-tools";
import { HeadTools } from "./head-tools";
import { NoticeSheet } from "./notice-sheet";
import { StatusIcon } from "./status-icon";
import { useFocusOnWords } from "./use-focus-on-words";
import { useWordTools } from "./use-word-tools";

export const foldedDisplayPanel = storedSwitch("dk.live.displayPanel", false, {
  on: "collapsed",
  off: "open",
});

interface LiveRecordingViewProps {
  page: LivePage;
  isSettingsOpen: boolean;
  smallWindow: SmallWindowControl;
}

/** While it records: the words, and one bar for everything that can be done. */
export function LiveRecordingView({ page, isSettingsOpen, smallWindow }: LiveRecordingViewProps) {
  const { meeting, edits, languages, display } = page;
  const { t } = languages;
  const [isFolded, setFolded] = useStoredState(foldedDisplayPanel);
  const { finds, assistant, share } = useWordTools(page);
  const { hasWords: isElsewhere } = smallWindow;
  const beside = useBesideWords({
    languages,
    display,
    finds,
    isFolded,
    onFold: setFolded,
    others: [assistant, { isShown: share.isOpen, close: share.close }],
    isElsewhere,
  });

  const words = useFocusOnWords();

  return (
    <LiveFrame
      head={
        <>
          <div data-search-title="" className="min-w-0">
            <EditableTitle compact title={meeting.title} label={t("titleEdit")} onSave={edits.rename} />
          </div>
          <HeadTools
            words={page.words}
            finds={isElsewhere ? null : finds}
            assistant={assistant}
            share={share}
          />
        </>
      }
      foot={
        <LiveFoot>
          <TranslationNote {...languages} />
          <RecordingBar
            start={<AudioTools {...page} />}
            center={<Transport {...page} />}
            end={
              <>
                <IncompleteMark {...page} />
                {beside.tool}
                <IconToolButton label={t("pip")} active={smallWindow.isOpen} onClick={smallWindow.open}>
                  <PipWindowIcon size={20} />
                </IconToolButton>
                <IconToolButton
                  label={t("advancedSettings")}
                  active={isSettingsOpen}
                  onClick={page.onSettings}
                >
                  <SettingsIcon size={20} />
                </IconToolButton>
              </>
            }
          />
        </LiveFoot>
      }
    >
      <BesideLiveShare share={share}>
        <BesideLiveAssistant assistant={assistant}>
          <LiveBody ref={words} notices={<NoticeSheet page={page} />} panel={beside.panel}>
            {isElsewhere ? (
              <div className="grid h-full place-content-center justify-items-center gap-3">
                <p className="text-ink-600">{t("pipOpen")}</p>
                <Button type="button" onClick={smallWindow.close}>
                  {t("pipClose")}
                </Button>
              </div>
            ) : (
              <LiveWords
                {...page}
                {...finds.inView}
                fetched={finds.fetched}
                highlight={assistant.highlight}
              />
            )}
          </LiveBody>
        </BesideLiveAssistant>
      </BesideLiveShare>
    </LiveFrame>
  );
}

/** The clock moves every second; nothing beside it has to. */
function Transport({ recorder, languages }: Pick<LivePage, "recorder" | "languages">) {
  const lifecycle = useSelected(recorder.state, shownLifecycle);
  const elapsedSeconds = useSelected(recorder.state, ({ elapsedMs }) => Math.floor(elapsedMs / 1000));
  const canToggle = useSelected(recorder.state, canPauseOrResume);
  return (
    <RecordingTransport
      state={lifecycle}
      elapsedMs={elapsedSeconds * 1000}
      {...transportTexts(languages.t, lifecycle)}
      busy={!canToggle}
      onTogglePause={() => void recorder.togglePause()}
      onStop={() => void recorder.stop()}
    />
  );
}

function IncompleteMark({ recorder, languages }: Pick<LivePage, "recorder" | "languages">) {
  const isIncomplete = useSelected(recorder.state, (state) => state.isIncomplete);
  return (
    isIncomplete && (
      <StatusIcon tone="warn" label={languages.t("lifecycle.incomplete")}>
        <WarningIcon size={18} />
      </StatusIcon>
    )
  );
}
