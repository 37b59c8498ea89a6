import { clsx } from "clsx";
import type { ReactNode } from "react";
import { ChevronDownIcon, SendIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { Button } from "../../ui";
import { LockedAction } from "../head/locked-action";
import { useReview } from "../use-review";
import { useSending } from "./sending-provider";

/** Only the latest minutes go out. `lock` says what else is in the way. */
export function SendButton({ lock }: { lock: ReactNode }) {
  const { standing } = useReview();
  const { trigger } = useSending();
  const t = useTranslations("common.review.olderVersion");
  const label = useTranslations("connectors.sendTo")("menu");
  const reason = lock ?? (standing.isLatest ? null : t("sendLocked"));
  if (reason) return <LockedAction label={label}>{reason}</LockedAction>;
  return (
    <Button type="button" variant="primary" size="lg" {...trigger}>
      <SendIcon />
      {label}
      <ChevronDownIcon
        size={14}
        className={clsx("transition-[rotate]", trigger["aria-expanded"] && "rotate-180")}
      />
    </Button>
  );
}

/** Fills the bar of approved minutes. */
export function PhoneSendButton() {
  const { standing } = useReview();
  const { trigger } = useSending();
  const t = useTranslations("common.review.olderVersion");
  const sendTo = useTranslations("connectors.sendTo");
  return (
    <Button
      type="button"
      variant={standing.isLatest ? "primary" : "locked"}
      size="lg"
      className="flex-1"
      disabled={!standing.isLatest}
      title={standing.isLatest ? undefined : t("sendLocked")}
      {...trigger}
    >
      <SendIcon />
      {sendTo("menu")}
    </Button>
  );
}
