import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import {
  type ReactNode,
  type Ref,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useMemo,
  useRef,
} from "react";
import { PauseIcon, PlayIcon, SpinnerIcon } from "../../icons";
import { formatRecordingTime } from "../../lib/format-recording-time";
import { useSelected } from "../../lib/store";
import { unlessSelecting } from "../../lib/unless-selecting";
import { useTranslations } from "../../messages";
import { Button, buttonLook, PopoverMenu, RoundButton, Select, TimeSlider } from "../../ui";
import { useReturnFocus } from "../../ui/layers/use-return-focus";
import type { Player } from "./create-player";
import { findMissingSound, railOf, type SoundHole } from "./find-missing-sound";
import {
  cutMediaRanges,
  type MeetingSound,
  mediaTimeAt,
  segmentMediaRange,
  sessionTimeAt,
  type TimeRange,
} from "./media-time";
import { usePlayable } from "./use-playable";

const RATES = [0.75, 1, 1.25, 1.5, 2];

export interface AudioPlayerHandle {
  /** Sets the player to the first of these statements that can be heard; it plays on if it was playing. */
  selectSources(ids: readonly string[]): void;
  pause(): void;
}

/** What a transcript tells its player and hears from it */
export interface PlayerOfTranscript {
  segments: readonly TranscriptSegment[];
  onPlaying?: (id: string | null) => void;
  /** Playing begins, or goes on after a pause. */
  onStart?: () => void;
  /** The statements that can be heard */
  onPlayable?: (ids: readonly string[]) => void;
  ref?: Ref<AudioPlayerHandle>;
}

interface AudioPlayerProps extends PlayerOfTranscript {
  /** Undefined until it is known what there is to hear */
  recordings: readonly MeetingSound[] | undefined;
  /** Of `usePlayer`; its sound goes on when this line moves to another place. */
  player: Player;
  /** What was cut, in the time of the meeting; recordings may also know it themselves. */
  skipRanges?: readonly TimeRange[];
  /** For readers who can't point at the slider to learn what is left out */
  explainsCuts?: boolean;
  /** In place of the words for members when nothing can be played */
  failedText?: string;
  /** Stands in its place while nothing can be heard. */
  children: ReactNode;
}

/** The sound of a meeting, in one line above what was said. */
export function AudioPlayer({ ref, recordings, player, children, ...props }: AudioPlayerProps) {
  const { segments } = props;
  const playable = usePlayable(recordings);
  const places = useMemo(() => {
    const now = Date.now();
    return new Map(
      segments.flatMap((segment) => {
        const place = segmentMediaRange(playable ?? [], segment, now);
        return place ? [[segment.id, place]] : [];
      }),
    );
  }, [playable, segments]);
  const tellPlayable = useEffectEvent((ids: readonly string[]) => props.onPlayable?.(ids));
  useEffect(() => tellPlayable([...places.keys()]), [places]);

  const hasSound = Boolean(playable?.length);
  useEffect(() => {
    if (!hasSound) player.pause();
  }, [player, hasSound]);

  /** Asked for before it was known what there is to hear */
  const wanted = useRef<readonly string[] | null>(null);
  const goToFirst = (ids: readonly string[]) => {
    const place = places.get(ids.find((id) => places.has(id)) ?? "");
    if (place) player.goTo(place.recordingId, place.mediaStartMs);
  };
  const goToWanted = useEffectEvent(() => {
    if (wanted.current) goToFirst(wanted.current);
    wanted.current = null;
  });
  useEffect(() => {
    if (recordings) goToWanted();
  }, [recordings]);

  useImperativeHandle(ref, () => ({
    selectSources: (ids) =>
      unlessSelecting(() => {
        if (recordings) goToFirst(ids);
        else wanted.current = ids;
      })(),
    pause: player.pause,
  }));
  const holes = useMemo(() => findMissingSound(recordings ?? [], segments), [recordings, segments]);
  return playable && hasSound ? (
    <PlayerBar {...props} player={player} recordings={playable} holes={holes} />
  ) : (
    children
  );
}

const NO_CUTS: readonly TimeRange[] = [];

interface PlayerBarProps extends Omit<AudioPlayerProps, "recordings" | "onPlayable" | "ref" | "children"> {
  recordings: readonly MeetingSound[];
  holes: readonly SoundHole[];
}

function PlayerBar({ player, recordings, holes, segments, onPlaying, onStart, ...props }: PlayerBarProps) {
  const { skipRanges = NO_CUTS, explainsCuts, failedText } = props;
  const t = useTranslations("common.audioPlayback");
  const { recordingId, positionMs, isPlaying, isWaiting, hasFailed, rate } = useSelected(
    player,
    (state) => state,
  );
  const recording = recordings.find(({ id }) => id === recordingId) ?? recordings[0];
  const skipped = useMemo(
    () => (recording ? cutMediaRanges(recording, skipRanges) : []),
    [recording, skipRanges],
  );
  useEffect(() => player.skip(skipped), [player, skipped]);
  useEffect(() => {
    if (recording && player.getState().recordingId !== recording.id) player.goTo(recording.id, 0);
  }, [player, recording]);

  const sessionMs = recording && isPlaying ? sessionTimeAt(recording, positionMs) : null;
  const heard =
    sessionMs === null
      ? null
      : (segments.find(
          ({ t_start_ms, t_end_ms }) =>
            t_start_ms !== null && t_start_ms <= sessionMs && sessionMs < (t_end_ms ?? t_start_ms),
        )?.id ?? null);
  const tellStart = useEffectEvent(() => onStart?.());
  useEffect(() => {
    if (isPlaying) tellStart();
  }, [isPlaying]);
  const tellHeard = useEffectEvent((id: string | null) => onPlaying?.(id));
  useEffect(() => tellHeard(heard), [heard]);

  if (!recording) return null;
  const isLoading = isPlaying && isWaiting;
  const { startMs, endMs, missing } = railOf(recording, holes);
  const totalMs = endMs - startMs;
  const placeMs = Math.min(sessionTimeAt(recording, positionMs), endMs);
  const place = formatRecordingTime(placeMs);
  const onRail = (ms: number) => ms - startMs;
  const cuts = skipped.map((range) => range.map((ms) => sessionTimeAt(recording, ms)) as [number, number]);
  return (
    <section aria-label={t("title")} className="border-ink-200 border-b py-[9px] pr-3 pl-3.5">
      <div className="flex items-center gap-2.5 max-sm:flex-wrap">
        <RoundButton
          label={t(isLoading ? "cancel" : isPlaying ? "pause" : "play")}
          title={t(isLoading ? "cancel" : isPlaying ? "pause" : "play")}
          className="bg-brand-soft! text-brand-700! hover:bg-brand-200! max-sm:size-touch"
          onClick={isPlaying ? player.pause : player.play}
        >
          {isLoading ? (
            <SpinnerIcon size={18} />
          ) : isPlaying ? (
            <PauseIcon size={18} />
          ) : (
            <PlayIcon size={18} />
          )}
        </RoundButton>
        <div className="min-w-0 flex-1 max-sm:min-w-28">
          <div
            className="relative"
            title={cuts.length > 0 ? t("cutSkipNote") : missing.length > 0 ? t("gaps") : undefined}
          >
            <TimeSlider
              label={t("seek")}
              valueMs={onRail(placeMs)}
              totalMs={totalMs}
              valueText={place}
              skipped={[...cuts, ...missing].map(([from, to]) => [onRail(from), onRail(to)] as const)}
              onChange={(ms) => player.goTo(recording.id, mediaTimeAt(recording, startMs + ms))}
            />
            {recording.gaps.map(({ start_ms }) => (
              <i
                key={start_ms}
                title={t("gaps")}
                className="pointer-events-none absolute top-1 h-2 w-0.5 bg-warn-500"
                style={{ left: `${(onRail(sessionTimeAt(recording, start_ms)) / totalMs) * 100}%` }}
              />
            ))}
          </div>
          <div className="mono flex justify-between text-2xs text-ink-600 leading-[14px]">
            <span>{place}</span>
            <span>{formatRecordingTime(endMs)}</span>
          </div>
        </div>
        {recordings.length > 1 && (
          <div className="max-sm:order-last">
            <Select
              controlSize="sm"
              aria-label={t("recordingLabel")}
              value={recording.id}
              className="max-sm:h-touch"
              onChange={(event) => player.goTo(event.target.value, 0)}
            >
              {recordings.map(({ id }, index) => (
                <option key={id} value={id}>
                  {t("recording", { index: index + 1 })}
                </option>
              ))}
            </Select>
          </div>
        )}
        <PopoverMenu
          label={t("speed")}
          trigger={`${rate}×`}
          triggerLook={buttonLook({ variant: "ghost", size: "sm", className: "num max-sm:min-h-touch" })}
          items={RATES.map((choice) => ({
            key: String(choice),
            label: `${choice}×`,
            checked: choice === rate,
            onSelect: () => player.setRate(choice),
          }))}
        />
      </div>
      {explainsCuts && cuts.length > 0 && (
        <p className="phrase pt-0.5 pl-[50px] text-ink-600 text-xs">{t("cutSkipNote")}</p>
      )}
      {hasFailed && <PlayFailure text={failedText ?? t("playFailed")} onRetry={player.play} />}
    </section>
  );
}

function PlayFailure({ text, onRetry }: { text: string; onRetry: () => void }) {
  const t = useTranslations("common.audioPlayback");
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only remembers where the focus came from
    <div onFocus={useReturnFocus()} className="flex items-center gap-3 pt-1.5">
      <p role="alert" className="phrase flex-1 text-danger-600">
        {text}
      </p>
      <Button type="button" size="sm" onClick={onRetry}>
        {t("retry")}
      </Button>
    </div>
  );
}
