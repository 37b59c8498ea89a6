import type { SendState } from "@rurove/api-client/resources/connectors";
import type { ExternalActionResult } from "@rurove/api-client/resources/external-actions";
import { OutsideLink } from "../../../connectors/outside-link";
import { ExternalLinkIcon } from "../../../icons";
import { useTranslations } from "../../../messages";
import { Badge, type BadgeTone } from "../../../ui";

const TONES: Partial<Record<SendState, BadgeTone>> = { sent: "approved", failed: "warn", unknown: "warn" };

/** How far it has come, and the issue that it has become. */
export function RowOutcome({
  result,
}: {
  result: Pick<ExternalActionResult, "state" | "external_id" | "external_url">;
}) {
  const t = useTranslations("connectors.execution.states");
  return (
    <div className="flex flex-wrap items-center gap-x-2.5 gap-y-0.5">
      <Badge tone={TONES[result.state]}>{t(result.state)}</Badge>
      <span className="mono text-xs [&>a]:inline-flex [&>a]:items-center [&>a]:gap-1 max-sm:[&>a]:min-h-touch">
        <OutsideLink
          name={result.external_id}
          url={result.external_url}
          icon={<ExternalLinkIcon size={14} />}
        />
      </span>
    </div>
  );
}
