import { listAudioRecordings } from "@rurove/api-client/resources/audio-recordings";
import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import { fileStemOf } from "../../lib/file-stem-of";
import { useTranslations } from "../../messages";
import { saveFile } from "../../service/save-file";
import { useAnswer } from "../../service/use-answer";
import { SessionAudioPlayer } from "../audio/session-audio-player";
import { useTranscriptMarks } from "../marks/use-transcript-marks";
import { useSpeakerLabelText } from "../speakers/speaker-label-text";
import { readTranscript } from "../speakers/transcript-view";
import { MissingSound } from "./missing-sound";
import { MissingWords } from "./missing-words";
import { TranscriptDownload } from "./transcript-download";
import { transcriptText } from "./transcript-file";
import { type PaneSurroundings, TranscriptPane } from "./transcript-pane";

interface SessionTranscriptProps extends PaneSurroundings {
  review: Pick<MinutesReview, "session" | "transcript" | "transcript_state">;
  /** The meeting is still being saved. */
  saving?: boolean;
}

/** What was said in a meeting, for its members: also to hear, mark and keep. */
export function SessionTranscript({ review, saving, ...pane }: SessionTranscriptProps) {
  const { session, transcript, transcript_state } = review;
  const t = useTranslations("common.review");
  const labelText = useSpeakerLabelText();
  const marks = useTranscriptMarks(session.id);
  const recordings = useAnswer(listAudioRecordings, session.id).data ?? [];

  const saveTranscript = () => {
    const view = readTranscript(transcript, transcript_state, true);
    const text = transcriptText(view, (segment) => {
      const label = view.labelOf(segment);
      return label.name ?? labelText(label);
    });
    const name = `${t("transcriptTitle")}_${fileStemOf(session.title)}.txt`;
    saveFile(name, new Blob([text], { type: "text/plain;charset=utf-8" }));
  };
  return (
    <TranscriptPane
      {...pane}
      hint={
        <>
          <MissingSound sessionId={session.id} recordings={recordings} transcript={transcript} />
          <MissingWords sessionId={session.id} />
          {pane.hint}
        </>
      }
      scopeKey={session.id}
      transcript={transcript}
      speakers={transcript_state}
      marks={marks}
      player={(player) => (
        <SessionAudioPlayer
          {...player}
          sessionId={session.id}
          skipRanges={transcript_state.cut_ranges_ms}
          saving={saving}
        />
      )}
      download={
        <TranscriptDownload
          recordings={recordings}
          hasCuts={transcript.some(({ cut }) => cut)}
          onTranscript={saveTranscript}
        />
      }
    />
  );
}
