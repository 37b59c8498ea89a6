import { CheckIcon, WarningIcon } from "../../icons";
import { useTranslations } from "../../messages";
import type { Outlook } from "./outlook-of";

const LOOKS = {
  accepted: "text-ink-600",
  processing: "text-ink-600",
  uncertain: "text-warn-700",
  unconfirmed: "text-warn-700",
  lastFailed: "text-danger-600",
  failed: "text-danger-600",
  done: "text-ok-700",
} as const;

type Told = keyof typeof LOOKS;
const isTold = (says: Outlook["says"]): says is Told => says in LOOKS;

interface SendOutcomeProps {
  /** Whose words it speaks */
  texts: "driveModal" | "notionModal" | "zohoModal" | "dropboxModal" | "slackModal";
  says: Outlook["says"];
  /** That it has arrived; null where that would be too much said */
  doneText: string | null;
  /** In place of "still on its way", for what takes very long */
  slowText?: string | null;
}

/** What has become of the last press, or what is in the way of the next one. Nothing before the first. */
export function SendOutcome({ texts, says, doneText, slowText }: SendOutcomeProps) {
  const t = useTranslations(`connectors.sendTo.${texts}`);
  const shared = useTranslations("connectors.sendTo");
  if (!isTold(says)) return null;
  const textOf = (told: Told) => {
    if (told === "done") return doneText;
    if (told === "unconfirmed") return shared("unconfirmed");
    return (told === "processing" && slowText) || t(told);
  };
  const text = textOf(says);
  const isCalm = says === "accepted" || says === "processing";
  const Icon = says === "done" ? CheckIcon : WarningIcon;
  return (
    text && (
      <p
        role={says === "failed" || says === "unconfirmed" ? "alert" : "status"}
        className={`flex items-start gap-2 font-medium ${LOOKS[says]}`}
      >
        {!isCalm && <Icon className="mt-0.75 flex-none" />}
        <span className="phrase min-w-0">{text}</span>
      </p>
    )
  );
}
