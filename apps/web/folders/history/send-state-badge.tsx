import type { SendState } from "@rurove/api-client/resources/connectors";
import { useTranslations } from "../../messages";
import { Badge, type BadgeTone } from "../../ui";

const TONES: Readonly<Record<SendState, BadgeTone>> = {
  pending: "warn",
  sending: "warn",
  unknown: "warn",
  sent: "approved",
  failed: "danger",
  skipped: "neutral",
};

export function SendStateBadge({ state }: { state: SendState }) {
  const t = useTranslations("connectors.state");
  return <Badge tone={TONES[state]}>{t(state)}</Badge>;
}
