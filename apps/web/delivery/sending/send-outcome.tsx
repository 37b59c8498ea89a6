import { useTranslations } from "../../messages";
import { Outcome } from "../controls/outcome";
import { OutdatedOutcome } from "./outdated-outcome";
import type { Outlook } from "./outlook-of";
import type { SendTexts } from "./send-texts";

const TONES = {
  accepted: null,
  processing: null,
  uncertain: "unsure",
  unconfirmed: "unsure",
  lastFailed: "failed",
  failed: "failed",
  done: "done",
} as const;

interface SendOutcomeProps {
  sessionId: string;
  onLeave: () => void;
  texts: SendTexts;
  says: Exclude<Outlook["says"], "ready" | "posting">;
  /** That it has arrived; null where that would be too much said, or said elsewhere */
  doneText: string | null;
  /** In place of "still on its way", for what takes very long */
  slowText?: string | null;
}

/** What has become of the last press, or what is in the way of the next one. */
export function SendOutcome({ sessionId, onLeave, texts, says, doneText, slowText }: SendOutcomeProps) {
  const t = useTranslations(`connectors.sendTo.${texts}`);
  const shared = useTranslations("connectors.sendTo");
  if (says === "outdated") return <OutdatedOutcome sessionId={sessionId} onLeave={onLeave} />;
  const tone = TONES[says];
  let text: string | null;
  if (says === "done") text = doneText;
  else if (says === "unconfirmed") text = shared(says);
  else text = (says === "processing" && slowText) || t(says);
  if (!text) return null;
  return tone ? <Outcome tone={tone}>{text}</Outcome> : <p className="phrase text-ink-600">{text}</p>;
}
