import { ASSISTANT_TRIGGER, type LiveAssistant } from "../../assistant/live/use-live-assistant";
import { SparkleIcon } from "../../icons";
import { useSelected } from "../../lib/store";
import { useIsWide } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { ShareButton } from "../../sharing/share-button";
import { LiveFindTools } from "../../transcript/finds/live-find-tools";
import type { LiveFinds } from "../../transcript/finds/use-live-finds";
import { Button } from "../../ui";
import type { LivePage } from "../live-page";

interface HeadToolsProps extends Pick<LivePage, "recorder" | "words"> {
  /** Null while the words are in a window of their own */
  finds: LiveFinds | null;
  assistant: LiveAssistant;
}

/** What can be done with the words while they come. */
export function HeadTools({ recorder, words, finds, assistant }: HeadToolsProps) {
  const t = useTranslations("common.assistant");
  const isWide = useIsWide();
  const sessionId = useSelected(recorder.state, (now) => now.sessionId);
  return (
    <div className="ml-auto flex shrink-0 items-center gap-1">
      {/* The assistant takes the place beside the transcript. */}
      {finds && <LiveFindTools words={words} finds={finds} resultsBeside={isWide && !assistant.isShown} />}
      {assistant.isOffered && (
        <Button
          type="button"
          variant="ghost"
          aria-expanded={assistant.isShown}
          className="aria-expanded:bg-brand-soft! aria-expanded:text-brand-700!"
          onClick={assistant.toggle}
          {...ASSISTANT_TRIGGER}
        >
          <SparkleIcon size={18} />
          <span className="max-md:sr-only">{t("name")}</span>
        </Button>
      )}
      <ShareButton sessionId={sessionId} kind="live" labelFrom="md" />
    </div>
  );
}
