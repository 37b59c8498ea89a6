import {
  type AudioRecording,
  getAudioPlaybackGrant,
  listAudioRecordings,
} from "@rurove/api-client/resources/audio-recordings";
import { useEffect } from "react";
import { useTranslations } from "../../messages";
import { getApiClient } from "../../service/registry";
import { useAnswer } from "../../service/use-answer";
import { Button } from "../../ui";
import { AudioPlayer, type PlayerOfTranscript } from "./audio-player";
import type { TimeRange } from "./media-time";
import { usePlayer } from "./use-player";

const SAVING_POLL_MS = 5000;

interface SessionAudioPlayerProps extends PlayerOfTranscript {
  sessionId: string;
  /** What was cut, in the time of the meeting */
  skipRanges: readonly TimeRange[];
  /** The meeting is still being saved. */
  saving?: boolean;
}

const getAddress = async (recordingId: string): Promise<string> =>
  (await getAudioPlaybackGrant(getApiClient(), recordingId)).url;

/** The sound of one of the member's meetings, or why there is none. */
export function SessionAudioPlayer({ sessionId, saving = false, ...player }: SessionAudioPlayerProps) {
  const t = useTranslations("common.audioPlayback");
  const sound = usePlayer(getAddress);
  const { data: recordings, isError, refetch } = useAnswer(listAudioRecordings, sessionId);
  const isUnfinished = recordings?.some(({ state }) => state === "uploading" || state === "finalizing");
  useEffect(() => {
    if (!isUnfinished) return;
    const timer = setInterval(refetch, SAVING_POLL_MS);
    return () => clearInterval(timer);
  }, [isUnfinished, refetch]);

  const reason = () => {
    if (saving) return t("saving");
    if (isError) return t("loadFailed");
    return recordings ? t(reasonOf(recordings)) : t("loading");
  };
  return (
    <AudioPlayer {...player} recordings={recordings} player={sound}>
      <div className="flex min-h-[59px] items-center gap-3 border-ink-200 border-b px-4 py-2 text-ink-600 sm:px-[18px]">
        <p role="status" className="phrase flex-1">
          {reason()}
        </p>
        {isError && !saving && (
          <Button type="button" onClick={() => refetch()}>
            {t("retry")}
          </Button>
        )}
      </div>
    </AudioPlayer>
  );
}

function reasonOf(recordings: readonly AudioRecording[]) {
  const last = recordings.at(-1);
  if (!last) return "unavailable";
  const isOver = last.expires_at !== null && Date.parse(last.expires_at) <= Date.now();
  if (last.state === "expired" || (last.state === "ready" && isOver)) return "expired";
  if (last.state === "uploading") return "finalizing";
  return last.state === "ready" ? "unavailable" : last.state;
}
