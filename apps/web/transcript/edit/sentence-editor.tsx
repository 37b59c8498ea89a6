import { SENTENCE_MAX_LENGTH, type TranscriptSegment } from "@rurove/api-client/resources/transcript";
import { type KeyboardEvent, useLayoutEffect, useRef, useState } from "react";
import { UndoIcon } from "../../icons";
import { isComposing } from "../../lib/is-composing";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { Button, TextArea } from "../../ui";
import { transcriptLine } from "../../ui/transcript/reading-place";
import type { SpeakerLabel } from "../speakers/resolve-speaker-labels";
import { PICKER_ID, useEditor } from "./create-editor";
import { SpeakerButton } from "./naming/speaker-button";

interface SentenceEditorProps {
  segment: TranscriptSegment;
  label: SpeakerLabel;
  isEmptied: boolean;
  isPickerOpen: boolean;
}

/** The field stands where the words stood. It keeps its text to itself, so that typing draws nothing else. */
export function SentenceEditor({ segment, label, isEmptied, isPickerOpen }: SentenceEditorProps) {
  const t = useTranslations("common.transcriptEdit");
  const isPhone = useIsPhone();
  const { editing, naming } = useEditor();
  const field = useRef<HTMLTextAreaElement>(null);
  const row = useRef<HTMLDivElement>(null);
  const [initialText] = useState(editing.typed);

  useLayoutEffect(() => {
    const end = field.current?.value.length ?? 0;
    field.current?.focus({ preventScroll: true });
    field.current?.setSelectionRange(end, end);
    // Scrolled out of sight a sentence keeps the focus, and Enter still opens it.
    field.current?.scrollIntoView?.({ block: "nearest" });
  }, []);
  useLayoutEffect(() => {
    if (isEmptied) row.current?.scrollIntoView?.({ block: "nearest" });
  }, [isEmptied]);

  const onKeyDown = (event: KeyboardEvent) => {
    // These keys belong to the input method until it has finished its word.
    if (isComposing(event.nativeEvent)) return;
    if (event.key !== "Enter" && event.key !== "Escape") return;
    event.preventDefault();
    event.stopPropagation();
    if (event.key === "Enter") editing.leaveSentence(true);
    else editing.cancelSentence();
  };

  return (
    <div ref={row} data-part="sentence" {...transcriptLine(segment.id)} className="mb-1.5 outline-none">
      <TextArea
        ref={field}
        rows={1}
        aria-label={t("edit.label")}
        aria-invalid={isEmptied}
        defaultValue={initialText}
        maxLength={SENTENCE_MAX_LENGTH}
        onChange={({ target }) => {
          if (/[\r\n]/.test(target.value)) target.value = target.value.replace(/[\r\n]/g, "");
          editing.type(target.value);
        }}
        onKeyDown={onKeyDown}
        className="-ml-[11px] field-sizing-content w-[calc(100%+21px)] resize-none rounded-tag px-2.5 py-[calc(0.28em-1px)] text-(length:--size) leading-talk aria-invalid:border-danger-600 aria-invalid:shadow-[0_0_0_2px_var(--color-danger-600)]"
      />
      {isEmptied && (
        <p role="alert" className="mt-1.5 text-danger-600 text-xs">
          {t("edit.empty")}
        </p>
      )}
      <div className="mt-2 mb-1.5 flex flex-wrap items-center gap-x-2 gap-y-1 text-ink-600 text-xs">
        {naming && (
          <>
            {t("speakers.sentence.label")}
            <SpeakerButton
              label={label}
              pickerId={isPickerOpen ? PICKER_ID : null}
              focusName={`sentence-speaker:${segment.id}`}
              onOpen={() => naming.openForSentence(segment.id)}
            />
          </>
        )}
        <span className="sm:ml-auto">{t(isPhone ? "phone.editHint" : "edit.hint")}</span>
      </div>
      {segment.edited && segment.original_text && (
        <div className="-mr-2.5 -ml-[11px] flex items-center gap-3 rounded-tag bg-ink-100 py-[7px] pr-2 pl-[11px]">
          <div className="min-w-0 flex-1">
            <small className="block text-ink-600 text-xs">{t("edit.original")}</small>
            <span className="text-(length:--size) leading-talk">{segment.original_text}</span>
          </div>
          <Button type="button" className="max-sm:min-h-touch" onClick={() => editing.revert(segment.id)}>
            <UndoIcon />
            {t("edit.revert")}
          </Button>
        </div>
      )}
    </div>
  );
}
