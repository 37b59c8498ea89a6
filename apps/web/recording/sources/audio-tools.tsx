import { isSystemAudioSupported } from "../../desktop/system-audio";
import { useSelected } from "../../lib/store";
import { LanguageTools } from "../../recording-parts/translation/language-tools";
import type { LivePage } from "../live-page";
import { heardMode, isBusyWith } from "../recorder/live-state";
import { barLevel } from "../recorder/shown-level";
import { canChangeLanguages, canChangeSources } from "../recorder/what-can-be-done";
import { SourcePicker } from "./source-picker";

/** What is heard, spoken and translated, at the start of the bar. */
export function AudioTools({ recorder, languages }: LivePage) {
  const canChange = useSelected(recorder.state, canChangeLanguages);
  const isChanging = useSelected(recorder.state, (state) => isBusyWith(state, "reconfiguring"));
  return (
    <>
      <LanguageTools {...languages} busy={isChanging} disabled={!canChange && !isChanging} />
      {/* Beside the clock, where no language moves it */}
      <span className="ml-auto">
        <LiveSourcePicker recorder={recorder} languages={languages} />
      </span>
    </>
  );
}

function LiveSourcePicker({ recorder, languages }: Pick<LivePage, "recorder" | "languages">) {
  const { state } = recorder;
  const mode = useSelected(state, (now) => now.mode);
  const level = useSelected(state, barLevel);
  const isLive = useSelected(state, ({ phase }) => phase === "recording");
  const canChange = useSelected(state, canChangeSources);
  const isSwitching = useSelected(state, (now) => isBusyWith(now, "switching-source"));
  const connectionStatus = useSelected(state, (now) => now.connectionStatus);
  return (
    <SourcePicker
      t={languages.t}
      mode={mode}
      level={level}
      live={isLive}
      busy={isSwitching}
      disabled={!canChange}
      systemAudio={isSystemAudioSupported()}
      connectionStatus={connectionStatus}
      heardMode={useSelected(state, heardMode)}
      onChange={(next) => void recorder.chooseMode(next)}
      onConnect={(kind) => void recorder.connectSource(kind)}
    />
  );
}
