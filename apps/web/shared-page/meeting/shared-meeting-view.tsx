import type { ApiClient } from "@rurove/api-client/create-client";
import type { SharedContent } from "@rurove/api-client/resources/shared-meetings";
import type { TranscriptSearchMatch } from "@rurove/api-client/resources/transcript";
import { useMemo, useState } from "react";
import type { EvidenceLinks } from "../../document/read-minutes";
import { OneSheet } from "../../document/two-sheets";
import { useEvidenceLinks } from "../../document/use-evidence-links";
import { isPhoneViewport } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import type { PlayerOfTranscript } from "../../transcript/audio/audio-player";
import { TranscriptPane } from "../../transcript/read/transcript-pane";
import { FontSizeControl, useReadingSize } from "../../transcript/reading-size";
import { PhoneSheets } from "./phone-sheets";
import { saidSegment } from "./said-segment";
import { SharedAudioPlayer } from "./shared-audio-player";
import { SharedMinutes } from "./shared-minutes";
import { useLateEvidence } from "./use-late-evidence";
import { WideSheets } from "./wide-sheets";

interface SharedMeetingViewProps {
  client: ApiClient;
  shareId: string;
  minutes: SharedContent["minutes"];
  audio: SharedContent["audio"];
  /** Guests may read what was said. */
  transcript: boolean;
  segments: readonly TranscriptSearchMatch[];
  /** Some of them are still on their way. */
  transcriptLoading: boolean;
  speakers: SharedContent["speakers"];
  speakerOrder: SharedContent["speaker_order"];
  speakerOverrides: SharedContent["speaker_overrides"];
}

/** A meeting that is over, as far as it is shared: its minutes, what was said for them, and the sound. */
export function SharedMeetingView(props: SharedMeetingViewProps) {
  const { client, shareId, minutes, audio, transcript, segments, transcriptLoading } = props;
  const { speakers, speakerOrder, speakerOverrides } = props;
  const t = useTranslations("common.sharing");
  const live = useTranslations("common.live");
  // For as long as the page is open: another layout would stop the sound and lose the place.
  const [isPhone] = useState(isPhoneViewport);
  const [size, setSize] = useReadingSize();
  const said = useMemo(() => segments.map(saidSegment), [segments]);
  const voices = useMemo(
    () => ({ speakers, speaker_order: speakerOrder, speaker_overrides: speakerOverrides }),
    [speakers, speakerOrder, speakerOverrides],
  );
  const reading = useEvidenceLinks(said);
  useLateEvidence(reading, minutes?.items);

  const player = (pane: PlayerOfTranscript) =>
    audio && <SharedAudioPlayer {...pane} client={client} shareId={shareId} audio={audio} />;
  const fontSize = (
    <FontSizeControl touch={isPhone} label={live("fontSize")} size={size} onChange={setSize} />
  );
  const minutesWith = (links?: EvidenceLinks) =>
    minutes && <SharedMinutes minutes={minutes} links={links} fontSize={size.minutes} tools={fontSize} />;

  if (!transcript)
    return (
      <OneSheet label={t(minutes ? "minutes" : "audio")}>
        {player({ segments: said })}
        {minutesWith()}
      </OneSheet>
    );

  const hint = () => {
    if (said.length === 0) return t(transcriptLoading ? "loading" : "transcriptEmpty");
    return minutes && !isPhone && t("evidenceHint");
  };
  const pane = (
    <TranscriptPane
      {...reading.pane}
      scopeKey={`${shareId}:${minutes?.id ?? ""}`}
      transcript={said}
      speakers={voices}
      complete={!transcriptLoading}
      fontSize={size.transcript}
      phone={isPhone}
      start={(isPhone || !minutes) && fontSize}
      player={player}
      hint={
        hint() && (
          <p role="status" className="phrase flex-none px-[18px] pt-2.5 pb-1.5 text-ink-600 text-xs">
            {hint()}
          </p>
        )
      }
    />
  );
  if (!minutes) return <OneSheet label={t("transcript")}>{pane}</OneSheet>;
  return isPhone ? (
    <PhoneSheets
      reading={reading}
      minutes={minutesWith}
      transcript={pane}
      said={said}
      speakers={voices}
      fontSize={size.transcript}
    />
  ) : (
    <WideSheets reading={reading} minutes={minutesWith} transcript={pane} />
  );
}
