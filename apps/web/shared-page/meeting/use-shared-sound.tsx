import type { ApiClient } from "@rurove/api-client/create-client";
import { getSharedAudioPlayback, type SharedContent } from "@rurove/api-client/resources/shared-meetings";
import { type ReactNode, useEffect, useEffectEvent, useMemo } from "react";
import { useTranslations } from "../../messages";
import { AudioPlayer, type PlayerOfTranscript } from "../../transcript/audio/audio-player";
import type { Player } from "../../transcript/audio/create-player";
import { usePlayer } from "../../transcript/audio/use-player";
import { keptPlace } from "./kept-place";

type SharedAudio = NonNullable<SharedContent["audio"]>;

/**
 * The sound of a shared meeting, for wherever there is a place for its player now: somebody who listens hears on while
 * the rest of the page changes. Whether he still may is asked with every new address.
 */
export function useSharedSound(client: ApiClient, shareId: string, audio: SharedAudio | null) {
  const player = usePlayer(
    async (recordingId) => (await getSharedAudioPlayback(client, shareId, recordingId)).url,
  );
  const hearOn = useEffectEvent(() => {
    const heard = keptPlace("sound", shareId).read();
    if (heard && heard.recordingId === audio?.recording_id) player.goTo(heard.recordingId, heard.positionMs);
  });
  useEffect(() => {
    const kept = keptPlace("sound", shareId);
    hearOn();
    return player.subscribe(() => {
      const { recordingId, positionMs } = player.getState();
      if (recordingId) kept.store({ recordingId, positionMs });
    });
  }, [player, shareId]);
  const isShared = audio !== null;
  useEffect(() => {
    // What has been fetched already could be heard for minutes.
    if (!isShared) player.pause();
  }, [player, isShared]);
  return (pane: PlayerOfTranscript): ReactNode =>
    audio && <SharedAudioPlayer {...pane} player={player} audio={audio} />;
}

function SharedAudioPlayer({ audio, ...props }: PlayerOfTranscript & { player: Player; audio: SharedAudio }) {
  const t = useTranslations("common.sharing");
  const recordings = useMemo(
    () => (audio.unavailable_reason ? [] : [{ ...audio, id: audio.recording_id }]),
    [audio],
  );
  return (
    <AudioPlayer {...props} recordings={recordings} explainsCuts failedText={t("audioError")}>
      <p role="status" className="phrase border-ink-200 border-b px-4 py-4 text-ink-600 sm:px-[18px]">
        {t("audioUnavailable")}
      </p>
    </AudioPlayer>
  );
}
