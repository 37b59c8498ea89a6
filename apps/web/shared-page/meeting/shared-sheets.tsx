import type { ApiClient } from "@rurove/api-client/create-client";
import type { SharedContent } from "@rurove/api-client/resources/shared-meetings";
import type { TranscriptSearchMatch } from "@rurove/api-client/resources/transcript";
import { type ReactNode, useMemo } from "react";
import type { EvidenceLinks } from "../../document/read-minutes";
import { useEvidenceLinks } from "../../document/use-evidence-links";
import { useTranslations } from "../../messages";
import { TranscriptPane } from "../../transcript/read/transcript-pane";
import type { ReadingSize } from "../../transcript/reading-size";
import { PhoneSheets } from "./phone-sheets";
import { saidSegment } from "./said-segment";
import { SharedMinutes } from "./shared-minutes";
import { useKeptSentence } from "./use-kept-sentence";
import { useLateEvidence } from "./use-late-evidence";
import { useSharedSound } from "./use-shared-sound";
import { WideSheets } from "./wide-sheets";

interface SharedSheetsProps {
  client: ApiClient;
  shareId: string;
  content: Pick<SharedContent, "minutes" | "audio" | "speakers" | "speaker_order" | "speaker_overrides">;
  /** Guests may read what was said. */
  transcript: boolean;
  segments: readonly TranscriptSearchMatch[];
  /** All of them are here. */
  isComplete: boolean;
  size: ReadingSize;
  /** What stands in the page's head on wider screens; null there */
  phone: { version: ReactNode; fontSize: ReactNode } | null;
}

/** The minutes, what was said for them, and the sound, as far as they are shared. */
export function SharedSheets(props: SharedSheetsProps) {
  const { client, shareId, content, transcript, segments, isComplete, size, phone } = props;
  const { minutes, audio } = content;
  const t = useTranslations("common.sharing");
  const said = useMemo(() => segments.map(saidSegment), [segments]);
  const reading = useEvidenceLinks(said);
  useLateEvidence(reading, minutes?.items);
  useKeptSentence(shareId, said, reading.place);

  const player = useSharedSound(client, shareId, audio);
  const soundAlone = !transcript && player({ segments: said });
  const minutesWith =
    minutes &&
    ((links: EvidenceLinks) => (
      <>
        {soundAlone}
        <SharedMinutes minutes={minutes} links={transcript ? links : undefined} fontSize={size.minutes}>
          {phone && (
            <>
              {phone.version}
              {phone.fontSize}
            </>
          )}
        </SharedMinutes>
      </>
    ));

  const hint = () => {
    if (said.length === 0) return t(isComplete ? "transcriptEmpty" : "loading");
    return minutes && !phone && t("evidenceHint");
  };
  const pane = transcript && (
    <TranscriptPane
      {...reading.pane}
      evidence={minutes ? reading.evidence : undefined}
      scopeKey={shareId}
      transcript={said}
      speakers={content}
      complete={isComplete}
      fontSize={size.transcript}
      phone={phone !== null}
      start={phone?.fontSize}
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
  const sheets = { reading, minutes: minutesWith, transcript: pane || (minutes ? null : soundAlone) };
  return phone ? (
    <PhoneSheets {...sheets} shareId={shareId} said={said} speakers={content} fontSize={size.transcript} />
  ) : (
    <WideSheets {...sheets} sideLabel={transcript ? undefined : t("audio")} />
  );
}
