import { clsx } from "clsx";
import type { ReactNode } from "react";
import { VolumeIcon, WaveformIcon } from "../../icons";
import { formatRecordingTime } from "../../lib/format-recording-time";
import type { Translator } from "../../messages";
import { pulse } from "../../ui/display/pulse";
import { SpeakerChip, speakerTone } from "../../ui/display/speaker-chip";
import { TalkCard } from "../../ui/recording/talk-card";
import { isBlank } from "../lines";
import { speakerEpoch } from "../speakers/speaker-epoch";

/** What all cards of a view have in common. The same object while none of it changes. */
export interface CardLook {
  t: Translator<"common.live">;
  gapText: string;
  /** Beside a margin; on phones; in the speakers' colours; in a small window */
  form: "desk" | "phone" | "tinted" | "compact";
  translating: boolean;
  hidesOriginals: boolean;
  hasColumns: boolean;
  hidesSpeakers: boolean;
  isBleeding: boolean;
  isPhoneRecording: boolean;
}

interface CardFrameProps {
  look: CardLook;
  speaker: string;
  /** The speaker's place, or -1 */
  place: number;
  startMs?: number | null;
  isContinuing: boolean;
  /** Still being said */
  isDraft?: boolean;
  /** Nobody knows yet who spoke */
  isComing?: boolean;
  isOutlined?: boolean;
  isRead?: boolean;
  children: ReactNode;
}

/** Who speaks, since when, and a place for the words. */
export function CardFrame(props: CardFrameProps) {
  const { look, speaker, place, startMs = null, isContinuing, isDraft = false, children } = props;
  const who = !props.isComing && <Speaker look={look} speaker={speaker} place={place} />;
  const time = startMs !== null && (
    <time dateTime={`PT${Math.floor(startMs / 1000)}S`} className="mono text-2xs text-ink-500">
      {formatRecordingTime(startMs)}
    </time>
  );
  const outline = props.isOutlined && "outline-2 -outline-offset-1 outline-brand-600";

  switch (look.form) {
    case "desk":
      return (
        <div className="pb-2">
          <TalkCard
            speaker={
              <>
                {who}
                {time}
              </>
            }
            draft={isDraft || props.isComing}
            columns={look.hasColumns}
            className={clsx(outline)}
          >
            {children}
          </TalkCard>
        </div>
      );
    case "compact":
      return (
        <article
          className={clsx(
            "border-ink-900/10 border-b px-1 py-[7px] leading-[1.6]",
            !look.hidesSpeakers && "grid grid-cols-[40px_minmax(0,1fr)] gap-2",
            outline,
          )}
        >
          {look.hidesSpeakers ? who : <div>{who}</div>}
          <div>{children}</div>
        </article>
      );
    case "phone":
      return (
        <article
          className={clsx(
            "mb-2 border-ink-200 bg-surface px-4 py-2.5 leading-talk",
            look.isBleeding ? "border-y" : "rounded-card border",
            outline,
          )}
        >
          {!isContinuing && !look.hidesSpeakers && (
            <div className="mb-1 flex items-center gap-2">
              {who}
              <span className="ml-auto">{time}</span>
            </div>
          )}
          {children}
        </article>
      );
    case "tinted":
      return (
        <article
          data-speaker={isDraft ? undefined : (speakerTone(place) ?? undefined)}
          className={clsx(
            "px-3.5 pt-2.5 pb-3 leading-[1.6]",
            look.isBleeding ? "mb-0.5" : "mb-2 rounded-float",
            isDraft
              ? "border border-ink-200 bg-surface"
              : "bg-[color-mix(in_srgb,var(--speaker-soft,var(--color-ink-100))_55%,var(--color-surface))]",
            props.isRead && "shadow-[inset_3px_0_var(--color-brand-600)]",
            outline,
          )}
        >
          <div className="mb-1 flex items-center gap-2 empty:hidden">
            {(!isContinuing || look.hidesSpeakers) && who}
            {props.isRead && (
              <span className="inline-flex items-center gap-1 text-brand-700 text-xs">
                <VolumeIcon size={14} />
                {look.t("readingAloud")}
              </span>
            )}
            {isDraft ? (
              <span className="ml-auto inline-flex items-center gap-1 text-brand-700 text-xs">
                <WaveformIcon
                  ref={pulse}
                  size={14}
                  label={look.isPhoneRecording ? look.t("speakingNow") : undefined}
                />
                {look.t(look.isPhoneRecording ? "interimHint" : "speakingNow")}
              </span>
            ) : (
              !isContinuing && !look.hidesSpeakers && <span className="ml-auto">{time}</span>
            )}
          </div>
          {children}
        </article>
      );
  }
}

/** Hidden speakers stay for screen readers. */
function Speaker({ look, speaker, place }: { look: CardLook; speaker: string; place: number }) {
  const { t } = look;
  // The same person may have had another number before.
  const isRenumbered = speakerEpoch(speaker) > 1;
  const label = isBlank(speaker) ? t("speakerUnknown") : t("speakerLabel", { speaker: place + 1 });
  const name = isRenumbered ? `${label} *` : label;
  if (look.hidesSpeakers) return <span className="sr-only">{name}</span>;
  // A small window's margin has room for one digit.
  const isTight = look.form === "compact" && (isRenumbered || place >= 9);
  const chip = (
    <SpeakerChip
      index={place}
      number={place < 0 ? null : place + 1}
      label={name}
      trailing={isRenumbered && <span aria-hidden="true">*</span>}
      className={clsx(isTight && "max-w-none gap-0.5 whitespace-nowrap px-1")}
    />
  );
  return isRenumbered ? <span title={t("speakerRenumbered")}>{chip}</span> : chip;
}
