import { isSystemAudioSupported } from "../../desktop/system-audio";
import type { LivePage } from "../live-page";

/** How an online meeting is recorded where the computer's own sound can't be. */
export const OnlineHint = ({ newContext, languages }: Pick<LivePage, "newContext" | "languages">) =>
  !isSystemAudioSupported() && (
    <p className="phrase text-ink-600 text-xs">
      {languages.t(newContext.meeting_bot_reason === null ? "phone.onlineHint" : "phone.onlineHintNoBot")}
    </p>
  );
