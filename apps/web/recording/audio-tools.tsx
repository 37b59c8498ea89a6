import { isSystemAudioSupported } from "../desktop/system-audio";
import { useSelected } from "../lib/store";
import { SourcePicker } from "../recording-parts/controls/source-picker";
import { LanguageTools } from "../recording-parts/translation/language-tools";
import type { LivePage } from "./live-page";
import { isHeld } from "./recorder/live-state";
import { barLevel } from "./recorder/shown-level";

/** What is heard, spoken and translated, at the start of the bar. */
export function AudioTools({ recorder, languages }: LivePage) {
  // What is chosen while it starts would come too late for the start and too early for a change.
  const isLocked = useSelected(recorder.state, (state) => state.isToggling || state.isStarting);
  const isReconfiguring = useSelected(recorder.state, (state) => state.isReconfiguring);
  return (
    <>
      <LanguageTools {...languages} busy={isReconfiguring} disabled={isLocked} />
      <LiveSourcePicker recorder={recorder} languages={languages} />
    </>
  );
}

function LiveSourcePicker({ recorder, languages }: Pick<LivePage, "recorder" | "languages">) {
  const { state, preparation } = recorder;
  const mode = useSelected(state, (now) => now.mode);
  const level = useSelected(state, barLevel);
  const isLive = useSelected(state, ({ phase }) => phase === "recording");
  const isLocked = useSelected(
    state,
    (now) => now.isStarting || now.isReconfiguring || now.isToggling || isHeld(now),
  );
  const isSwitching = useSelected(state, (now) => now.isSwitchingSource);
  const isPreparing = useSelected(preparation, ({ busy }) => busy);
  const connectionStatus = useSelected(state, (now) => now.connectionStatus);
  return (
    <SourcePicker
      t={languages.t}
      mode={mode}
      level={level}
      live={isLive}
      busy={isSwitching}
      disabled={isLocked || isPreparing}
      systemAudio={isSystemAudioSupported()}
      connectionStatus={connectionStatus}
      onChange={(next) => void recorder.chooseMode(next)}
      onConnect={(kind) => void recorder.connectSource(kind)}
    />
  );
}
