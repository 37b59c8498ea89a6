import { getMinutesReview, type MinutesReview } from "@rurove/api-client/resources/minutes";
import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from "react";
import { CloseIcon, PencilIcon } from "../../icons";
import { storedSwitch } from "../../lib/stored-choice";
import { useStoredState } from "../../lib/use-stored-state";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { changed } from "../../service/changed";
import { IconButton, KeyboardTooltip } from "../../ui";
import { SessionAudioPlayer } from "../audio/session-audio-player";
import { SessionTranscript } from "../read/session-transcript";
import { useTranscriptPlace } from "../read/use-transcript-place";
import { FontSizeControl, useReadingSize } from "../reading-size";
import type { TranscriptEditLock } from "./classify-edit-error";
import { hasKeptCorrections } from "./kept-corrections";
import { TranscriptEditor } from "./transcript-editor";

interface EditableTranscriptProps {
  review: MinutesReview;
  /** What the page around it is doing, while that keeps the transcript as it is */
  lock: TranscriptEditLock | "queued" | null;
  /** There are minutes already, to be made anew. */
  regenerate?: boolean;
  onReview: (review: MinutesReview) => void;
}

/** What was said, beside the page on which its minutes are ordered: misheard words are put right here first. */
export function EditableTranscript({ review, lock, regenerate, onReview }: EditableTranscriptProps) {
  const { session, transcript, transcript_state, transcript_edit } = review;
  const edit = useTranslations("common.transcriptEdit");
  const live = useTranslations("common.live");
  const isPhone = useIsPhone();
  const place = useTranscriptPlace();
  const [size, setSize] = useReadingSize();
  const pencil = useRef<HTMLButtonElement>(null);
  const [isEditing, setEditing] = useState(false);
  /** What the service said last, of the record that it said it of */
  const [blocked, setBlocked] = useState<{ of: MinutesReview; reason: TranscriptEditLock } | null>(null);

  const isOffered =
    transcript_edit.enabled && transcript_edit.blocked !== "not_recorder" && transcript.length > 0;
  const reason =
    lock ??
    (blocked?.of === review ? blocked.reason : null) ??
    (transcript_edit.blocked as TranscriptEditLock | null);

  const open = () => {
    place.player.current?.pause();
    setEditing(true);
  };
  const resume = useEffectEvent(async () => {
    if (isOffered && reason === null && (await hasKeptCorrections(session.id))) open();
  });
  useEffect(() => void resume(), []);
  return (
    <>
      <SessionTranscript
        review={review}
        place={place}
        onSelect={place.show}
        fontSize={size.transcript}
        phone={isPhone}
        saving={lock === "saving"}
        hint={isOffered && reason === null && <EditHint naming={transcript_edit.naming} />}
        start={<FontSizeControl touch={isPhone} label={live("fontSize")} size={size} onChange={setSize} />}
        tools={
          isOffered && (
            <KeyboardTooltip label={reason ? edit(`locked.${reason}`) : edit("open")} side="bottom">
              <IconButton
                ref={pencil}
                label={edit("open")}
                title={undefined}
                className="max-sm:size-touch"
                aria-disabled={reason !== null || undefined}
                onClick={() => reason === null && open()}
              >
                <PencilIcon size={18} />
              </IconButton>
            </KeyboardTooltip>
          )
        }
      />
      {isEditing && (
        <TranscriptEditor
          sessionId={session.id}
          meetingTitle={session.title}
          transcript={transcript}
          state={transcript_state}
          naming={transcript_edit.naming}
          initialSelectedId={place.selectedId}
          regenerate={regenerate}
          readingSize={size}
          onReadingSize={setSize}
          onBlocked={(next) => setBlocked({ of: review, reason: next })}
          onClose={(content) => {
            setEditing(false);
            onReview({
              ...review,
              transcript: content.transcript,
              transcript_state: content.state ?? transcript_state,
            });
            // The minutes tell how many corrections they lack.
            changed(getMinutesReview, session.id);
          }}
          returnFocus={pencil.current}
          player={(player) => <SessionAudioPlayer sessionId={session.id} {...player} />}
        />
      )}
    </>
  );
}

export const hiddenEditHint = storedSwitch("dk.transcriptEdit.hint", false, { on: "hidden", off: "" });

/** Tells once where misheard words are put right. */
function EditHint({ naming }: { naming: boolean }) {
  const t = useTranslations("common.transcriptEdit");
  const [isHidden, setHidden] = useStoredState(hiddenEditHint);
  if (isHidden) return null;
  const pencil = (chunks: ReactNode) => (
    <>
      <PencilIcon size={14} className="inline-block align-[-2px]" />
      {chunks}
    </>
  );
  return (
    <div className="flex flex-none items-start gap-2 border-ink-200 border-b bg-ink-50 py-1.5 pr-1.5 pl-[18px] text-ink-600 text-xs">
      <p className="phrase flex-1 py-1">
        {naming ? t.rich("speakers.hint", { pencil }) : t.rich("hint", { pencil })}
      </p>
      <IconButton label={t("hintClose")} size="sm" onClick={() => setHidden(true)}>
        <CloseIcon size={14} />
      </IconButton>
    </div>
  );
}
