import { useId, useRef, useState } from "react";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { SpeakerChip } from "../../ui";
import type { LiveTranscriptStore } from "../live/create-live-transcript";
import type { TranscriptMark } from "../marks/create-marks-store";
import { MarksPopup } from "../marks/marks-popup";
import { MarksSheet } from "../marks/marks-sheet";
import { MarksTrigger } from "../marks/marks-trigger";
import { TranscriptSearchPanel } from "../search/search-panel";
import { TranscriptSearchPopover } from "../search/search-popover";
import { TranscriptSearchTrigger } from "../search/search-trigger";
import type { LiveFinds } from "./use-live-finds";

interface LiveFindToolsProps {
  words: LiveTranscriptStore;
  finds: LiveFinds;
  /** The page lists the results beside the transcript; else they hang from the search bar */
  resultsBeside: boolean;
}

/** Search and marks in the head of a page whose transcript still grows. */
export function LiveFindTools({ words, finds, resultsBeside }: LiveFindToolsProps) {
  const isPhone = useIsPhone();
  const { search, showMatch } = finds;
  return (
    <>
      <TranscriptSearchTrigger search={search} bar={isPhone ? undefined : "covers"} />
      <MarksTool words={words} finds={finds} />
      {isPhone ? (
        <TranscriptSearchPopover search={search} onSelect={showMatch} className="top-full" />
      ) : (
        <TranscriptSearchPanel
          search={search}
          onSelect={showMatch}
          placement="header"
          list={resultsBeside ? undefined : "drop"}
        />
      )}
    </>
  );
}

function MarksTool({ words, finds: { marks, showMark } }: Omit<LiveFindToolsProps, "resultsBeside">) {
  const isPhone = useIsPhone();
  const id = useId();
  const trigger = useRef<HTMLButtonElement>(null);
  const [isOpen, setOpen] = useState(false);
  if (!marks) return null;
  const close = () => setOpen(false);
  const list = {
    marks,
    speaker: (mark: TranscriptMark) => <MarkSpeaker words={words} mark={mark} />,
    onJump: showMark,
    onUnmark: marks.unmark,
  };
  return (
    <>
      <MarksTrigger
        open={isOpen}
        onToggle={() => setOpen(!isOpen)}
        controls={id}
        buttonRef={trigger}
        popup={isPhone}
      />
      {isPhone ? (
        isOpen && <MarksSheet {...list} how="liveTouch" onClose={close} />
      ) : (
        <MarksPopup {...list} how="pointer" id={id} open={isOpen} onClose={close} triggerRef={trigger} />
      )}
    </>
  );
}

/** The number that the speaker has in the transcript. */
export function MarkSpeaker({ words, mark }: Pick<LiveFindToolsProps, "words"> & { mark: TranscriptMark }) {
  const t = useTranslations("common.live");
  const place = words.read().speakers.indexOf(mark.speakerKey);
  const number = place < 0 ? null : place + 1;
  return (
    <SpeakerChip
      index={place}
      number={number}
      label={number === null ? t("speakerUnknown") : t("speakerLabel", { speaker: number })}
    />
  );
}
