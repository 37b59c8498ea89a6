import { getRecordingState } from "@rurove/api-client/resources/recording";
import { useAnswer } from "../../service/use-answer";
import { Notice } from "../../ui";
import { useMissingWords } from "./use-missing-words";

/** Something may have been said that no words are there for. */
export function MissingWords({ sessionId }: { sessionId: string }) {
  const { data: recording } = useAnswer(getRecordingState, sessionId);
  const text = useMissingWords(sessionId, recording?.transcript_incomplete);
  if (!text) return null;
  return (
    <div className="num flex-none *:rounded-none">
      <Notice tone="warn">{text}</Notice>
    </div>
  );
}
