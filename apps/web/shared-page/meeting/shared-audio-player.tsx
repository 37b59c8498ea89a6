import type { ApiClient } from "@rurove/api-client/create-client";
import { getSharedAudioPlayback, type SharedContent } from "@rurove/api-client/resources/shared-meetings";
import { useMemo } from "react";
import { useTranslations } from "../../messages";
import { AudioPlayer, type PlayerOfTranscript } from "../../transcript/audio/audio-player";

interface SharedAudioPlayerProps extends PlayerOfTranscript {
  client: ApiClient;
  shareId: string;
  audio: NonNullable<SharedContent["audio"]>;
}

/** The sound of a shared meeting. Whether the guest may still hear it is asked with every new address. */
export function SharedAudioPlayer({ client, shareId, audio, ...player }: SharedAudioPlayerProps) {
  const t = useTranslations("common.sharing");
  const recordings = useMemo(
    () => (audio.unavailable_reason ? [] : [{ ...audio, id: audio.recording_id }]),
    [audio],
  );
  return (
    <AudioPlayer
      {...player}
      recordings={recordings}
      getAddress={async (recordingId) => (await getSharedAudioPlayback(client, shareId, recordingId)).url}
      explainsCuts
      failedText={t("audioError")}
    >
      <p role="status" className="phrase border-ink-200 border-b px-4 py-4 text-ink-600 sm:px-[18px]">
        {t("audioUnavailable")}
      </p>
    </AudioPlayer>
  );
}
