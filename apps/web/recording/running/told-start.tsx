import { useSelected } from "../../lib/store";
import type { LivePage } from "../live-page";
import { shownLifecycle } from "../recorder/live-state";

/** Says that it records, also to those who can't see the red dot. What goes wrong has notices of its own. */
export function ToldStart({ recorder, languages }: Pick<LivePage, "recorder" | "languages">) {
  const isRecording = useSelected(
    recorder.state,
    (state) => state.phase === "recording" && shownLifecycle(state) === "recording",
  );
  return (
    <p role="status" className="sr-only">
      {isRecording && languages.t("lifecycle.state.recording")}
    </p>
  );
}
