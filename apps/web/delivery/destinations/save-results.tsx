import type { OutboxResult } from "@rurove/api-client/resources/minutes-destinations";
import type { ConnectorProvider } from "@rurove/desktop-contract/connectors";
import { useEffect, useRef } from "react";
import { useFailureReason } from "../../connectors/use-failure-reason";
import { ExternalLinkIcon } from "../../icons";
import { EXTERNAL_LINK_ATTRS } from "../../lib/paths";
import { safeHttpsUrl } from "../../lib/safe-https-url";
import { useTranslations } from "../../messages";
import { Button, StatusDot } from "../../ui";
import { DialogSection } from "../controls/dialog-section";
import { isRetryable } from "../sending/destination-results";
import type { DestinationTexts } from "./destination-texts";

const STATES = {
  pending: { text: "statePending", dot: "neutral", look: "text-ink-600" },
  sending: { text: "statePending", dot: "neutral", look: "text-ink-600" },
  sent: { text: "stateSent", dot: "ok", look: "text-ok-700" },
  failed: { text: "stateFailed", dot: "danger", look: "text-danger-600" },
  skipped: { text: "stateFailed", dot: "danger", look: "text-danger-600" },
  unknown: { text: "stateUnknown", dot: "warn", look: "text-warn-700" },
} as const;

interface SaveResultsProps {
  texts: DestinationTexts;
  provider: ConnectorProvider;
  openLabel: string;
  results: readonly OutboxResult[];
  /** Another value for every press, whose results are then brought into sight */
  press: unknown;
  disabled: boolean;
  onRetry: (id: string) => void;
}

/** What has become of each file, as far as anybody knows. */
export function SaveResults({
  texts,
  provider,
  openLabel,
  results,
  press,
  disabled,
  onRetry,
}: SaveResultsProps) {
  const t = useTranslations(`connectors.sendTo.${texts}`);
  const reasonOf = useFailureReason();
  const list = useRef<HTMLUListElement>(null);
  useEffect(() => {
    if (press === null) return;
    list.current?.focus({ preventScroll: true });
    list.current?.scrollIntoView({ block: "nearest" });
  }, [press]);

  const recordings = results.filter(({ kind }) => kind === "audio");
  const nameOf = (result: OutboxResult) => {
    if (result.file_name) return result.file_name;
    if (result.kind === "minutes") return t("rowMinutes");
    // Only places that take these have words for them.
    const key = result.kind === "transcript" ? "rowTranscript" : "rowAudio";
    return t.has(key) ? t(key, { n: recordings.indexOf(result) + 1 }) : "";
  };
  return (
    <DialogSection title={t("results")}>
      <ul
        ref={list}
        tabIndex={-1}
        aria-label={t("results")}
        className="scroll-my-5 divide-y divide-ink-200 rounded-card border border-ink-200"
      >
        {results.map((result) => {
          const { text, dot, look } = STATES[result.state];
          const url = result.state === "sent" ? safeHttpsUrl(result.external_url) : null;
          const reason = result.state === "failed" && reasonOf(provider, result.reason);
          return (
            <li key={result.id} className="flex flex-wrap items-center gap-x-4 gap-y-2 px-4 py-2.5">
              <div className="min-w-48 flex-1">
                <p className="wrap-anywhere">{nameOf(result)}</p>
                <p className={`flex items-center gap-1.5 font-medium text-xs ${look}`}>
                  <StatusDot tone={dot} />
                  {t(text)}
                </p>
                {reason && <p className="phrase text-ink-600 text-xs">{reason}</p>}
              </div>
              {url && (
                <a
                  href={url}
                  {...EXTERNAL_LINK_ATTRS}
                  className="inline-flex items-center gap-1.5 text-link max-sm:min-h-touch"
                >
                  {openLabel}
                  <ExternalLinkIcon />
                </a>
              )}
              {isRetryable(result) && (
                <Button
                  type="button"
                  size="sm"
                  className="max-sm:min-h-touch"
                  busy={disabled}
                  onClick={() => onRetry(result.id)}
                >
                  {t("retry")}
                </Button>
              )}
            </li>
          );
        })}
      </ul>
    </DialogSection>
  );
}
