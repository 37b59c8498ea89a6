import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import { clsx } from "clsx";
import { type KeyboardEvent, memo } from "react";
import { CheckIcon, WaveformIcon } from "../../icons";
import { unlessSelecting } from "../../lib/unless-selecting";
import { useTranslations } from "../../messages";
import { Button, Checkbox } from "../../ui";
import { transcriptLine } from "../../ui/transcript/reading-place";
import { Sentence } from "../sentence/sentence";
import type { SpeakerLabel } from "../speakers/resolve-speaker-labels";
import { useEditor } from "./create-editor";
import { SentenceEditor } from "./sentence-editor";

interface EditableSentenceRowProps {
  segment: TranscriptSegment;
  label: SpeakerLabel;
  /** All sentences that were cut together with it; null when it isn't cut */
  cutRun: readonly string[] | null;
  query: string;
  isEdited: boolean;
  isEmptied: boolean;
  isSelected: boolean;
  isSaved: boolean;
  /** Its new words could not be saved yet. */
  isUnsaved: boolean;
  isPlaying: boolean;
  isPicked: boolean;
  isCutting: boolean;
  isLocked: boolean;
  isTabStop: boolean;
  /** Its speaker is being chosen. */
  asksForSpeaker: boolean;
}

/** One sentence: to press and correct, to correct, or to pick. The gutter before it keeps the words in their place. */
export const EditableSentenceRow = memo(function EditableSentenceRow(row: EditableSentenceRowProps) {
  const { segment, isEdited, isPicked, isPlaying } = row;
  const isLit = isPicked || (!isEdited && (isPlaying || row.isSelected));
  return (
    <div
      className={clsx(
        "grid grid-cols-[32px_minmax(0,1fr)] rounded-tag pr-2.5 pl-1 text-(length:--size) leading-talk",
        isLit ? "bg-brand-soft" : !isEdited && "hover:bg-ink-50",
      )}
    >
      <span className="flex h-[calc(1.75em+0.56em)] items-center text-brand-600 max-sm:h-touch">
        {row.isCutting ? (
          <Checkbox
            tabIndex={-1}
            aria-hidden="true"
            checked={isPicked}
            readOnly
            className="pointer-events-none"
          />
        ) : (
          isPlaying && <WaveformIcon size={14} />
        )}
      </span>
      {isEdited ? (
        <SentenceEditor
          segment={segment}
          label={row.label}
          isEmptied={row.isEmptied}
          isPickerOpen={row.asksForSpeaker}
        />
      ) : (
        <PressableSentence {...row} />
      )}
    </div>
  );
});

function PressableSentence({
  segment,
  cutRun,
  query,
  isSelected,
  isSaved,
  isUnsaved,
  isPicked,
  isCutting,
  isLocked,
  isTabStop,
}: EditableSentenceRowProps) {
  const t = useTranslations("common.transcriptEdit");
  const playback = useTranslations("common.audioPlayback");
  const join = useTranslations("common.punctuation");
  const { editing, cutting } = useEditor();
  const { id, text_ja: text, cut } = segment;
  const press = () => (isCutting ? cutting.pick(id) : editing.activate(id));
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== "Enter" && event.key !== " ") return;
    event.preventDefault();
    press();
  };
  const uncuts = isSelected && !isCutting && !isLocked && cutRun;
  return (
    <div>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: it always has a role, and its text can be selected unlike a button's */}
      <div
        {...transcriptLine(id)}
        {...(isCutting
          ? { role: "checkbox", "aria-checked": isPicked, "aria-label": text }
          : {
              role: "button",
              "aria-label": join("labelled", { label: playback("sourceAction"), words: text }),
            })}
        tabIndex={isTabStop ? 0 : -1}
        data-focus={`row:${id}`}
        onClick={unlessSelecting(press)}
        onKeyDown={onKeyDown}
        className="cursor-text rounded-tag py-[0.28em] max-sm:flex max-sm:min-h-touch max-sm:items-center"
      >
        <p className="[word-break:auto-phrase]">
          <Sentence text={text} query={query} isCut={cut} isEdited={segment.edited} />
          {isSaved && (
            <span className="ml-2 inline-flex items-center gap-[3px] whitespace-nowrap align-[-0.14em] text-ok-600 text-xs">
              <CheckIcon size={14} />
              {t("edit.saved")}
            </span>
          )}
          {isUnsaved && (
            <span className="ml-2 whitespace-nowrap text-danger-600 text-xs">{t("edit.unsaved")}</span>
          )}
        </p>
      </div>
      {uncuts && (
        <div className="mt-1 mb-1.5 flex flex-wrap gap-2">
          <Button type="button" className="max-sm:min-h-touch" onClick={() => cutting.uncut([id])}>
            {t("uncut")}
          </Button>
          {uncuts.length > 1 && (
            <Button type="button" className="max-sm:min-h-touch" onClick={() => cutting.uncut(uncuts)}>
              {t("marker.uncutRun", { count: uncuts.length })}
            </Button>
          )}
        </div>
      )}
    </div>
  );
}
