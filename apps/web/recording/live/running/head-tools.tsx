import { useId, useRef, useState } from "react";
import { ASSISTANT_TRIGGER, type LiveAssistant } from "../../../assistant/live/use-live-assistant";
import { ShareUpIcon, SparkleIcon } from "../../../icons";
import { useIsWide } from "../../../lib/viewport";
import { useTranslations } from "../../../messages";
import { MarksPopup } from "../../../transcript/marks/marks-popup";
import { MarksTrigger } from "../../../transcript/marks/marks-trigger";
import { TranscriptSearchPanel } from "../../../transcript/search/search-panel";
import { TranscriptSearchTrigger } from "../../../transcript/search/search-trigger";
import { Button } from "../../../ui";
import { NotHereYetDialog } from "../../../ui/display/not-here-yet";
import { MarkSpeaker } from "../finds/mark-speaker";
import type { Finds } from "../finds/use-finds";
import type { LivePage } from "../live-page";

interface HeadToolsProps extends Pick<LivePage, "words"> {
  finds: Finds;
  assistant: LiveAssistant;
}

/** What can be done with the words while they come. */
export function HeadTools({ words, finds: { search, marks, show, jumpTo }, assistant }: HeadToolsProps) {
  const assistantText = useTranslations("common.assistant");
  const sharing = useTranslations("common.sharing");
  const isWide = useIsWide();
  const [missing, setMissing] = useState<string | null>(null);
  return (
    <>
      <div className="ml-auto flex shrink-0 items-center gap-1">
        <TranscriptSearchTrigger search={search} bar="covers" />
        {marks && <Marks words={words} marks={marks} onJump={jumpTo} />}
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
            <span className="max-md:sr-only">{assistantText("name")}</span>
          </Button>
        )}
        <Button type="button" variant="ghost" onClick={() => setMissing(sharing("share"))}>
          <ShareUpIcon size={18} />
          <span className="max-md:sr-only">{sharing("share")}</span>
        </Button>
      </div>
      {/* In wide windows the results stand beside the transcript, unless the assistant does. */}
      <TranscriptSearchPanel
        search={search}
        onSelect={show}
        placement="header"
        list={isWide && !assistant.isShown ? undefined : "drop"}
      />
      {missing && <NotHereYetDialog title={missing} onClose={() => setMissing(null)} />}
    </>
  );
}

interface MarksProps extends Pick<LivePage, "words"> {
  marks: NonNullable<Finds["marks"]>;
  onJump: Finds["jumpTo"];
}

function Marks({ words, marks, onJump }: MarksProps) {
  const id = useId();
  const trigger = useRef<HTMLButtonElement>(null);
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <MarksTrigger open={isOpen} onToggle={() => setOpen(!isOpen)} controls={id} buttonRef={trigger} />
      <MarksPopup
        id={id}
        open={isOpen}
        onClose={() => setOpen(false)}
        triggerRef={trigger}
        marks={marks}
        speaker={(mark) => <MarkSpeaker words={words} mark={mark} />}
        onJump={onJump}
        onUnmark={marks.unmark}
        how="pointer"
      />
    </>
  );
}
