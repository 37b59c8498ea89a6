import { clsx } from "clsx";
import { ASSISTANT_TRIGGER, type LiveAssistant } from "../../assistant/live/use-live-assistant";
import { SparkleIcon } from "../../icons";
import { useIsWide } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { ShareButton } from "../../sharing/share-button";
import type { Share } from "../../sharing/use-share";
import { LiveFindTools } from "../../transcript/finds/live-find-tools";
import type { LiveFinds } from "../../transcript/finds/use-live-finds";
import { Button } from "../../ui";
import type { LivePage } from "../live-page";

interface HeadToolsProps extends Pick<LivePage, "words"> {
  /** Null while the words are in a window of their own */
  finds: LiveFinds | null;
  assistant: LiveAssistant;
  share: Share;
}

/** What can be done with the words while they come. */
export function HeadTools({ words, finds, assistant, share }: HeadToolsProps) {
  const t = useTranslations("common.assistant");
  const isWide = useIsWide();
  return (
    <div className="ml-auto flex shrink-0 items-center gap-1 3xl:-mr-3">
      {/* The others take the place beside the transcript. */}
      {finds && (
        <LiveFindTools
          words={words}
          finds={finds}
          resultsBeside={isWide && !assistant.isShown && !share.isOpen}
        />
      )}
      {/* Offered or not, it has its place: nobody knows yet while the others can be pressed already. */}
      <Button
        type="button"
        variant="ghost"
        aria-expanded={assistant.isShown}
        className={clsx(
          "aria-expanded:bg-brand-soft! aria-expanded:text-brand-700!",
          !assistant.isOffered && "invisible",
        )}
        onClick={assistant.toggle}
        {...ASSISTANT_TRIGGER}
      >
        <SparkleIcon size={18} />
        <span className="max-md:sr-only">{t("name")}</span>
      </Button>
      <ShareButton share={share} labelFrom="md" />
    </div>
  );
}
