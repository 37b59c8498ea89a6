import type { AudioRecording } from "@rurove/api-client/resources/audio-recordings";
import { getRecordingState } from "@rurove/api-client/resources/recording";
import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import { useMemo } from "react";
import { useLocale } from "use-intl";
import { formatRecordingTime } from "../../lib/format-recording-time";
import { useTranslations } from "../../messages";
import { useAnswer } from "../../service/use-answer";
import { Notice } from "../../ui";
import { findMissingSound } from "../audio/find-missing-sound";

interface MissingSoundProps {
  sessionId: string;
  recordings: readonly AudioRecording[];
  transcript: readonly TranscriptSegment[];
}

/** Something was said that can only be read. */
export function MissingSound({ sessionId, recordings, transcript }: MissingSoundProps) {
  const t = useTranslations("common.audioPlayback");
  const locale = useLocale();
  const { data: recording } = useAnswer(getRecordingState, sessionId);
  const holes = useMemo(() => findMissingSound(recordings, transcript), [recordings, transcript]);
  if (holes.length === 0) return null;
  const ranges = new Intl.ListFormat(locale).format(
    holes.map(({ stretch: [from, to] }) =>
      t("missingRange", { from: formatRecordingTime(from), to: formatRecordingTime(to) }),
    ),
  );
  const isWritten = recording?.transcript_incomplete === false;
  return (
    <div className="num flex-none *:rounded-none">
      <Notice tone="warn">{t(isWritten ? "missingButWritten" : "missing", { ranges })}</Notice>
    </div>
  );
}
