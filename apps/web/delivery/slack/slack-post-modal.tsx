import {
  type DestinationTarget,
  type OutboxResult,
  searchDestinationTargets,
} from "@rurove/api-client/resources/minutes-destinations";
import { useState } from "react";
import { useSendTime } from "../../connectors/use-send-time";
import { CheckIcon, ExternalLinkIcon } from "../../icons";
import { EXTERNAL_LINK_ATTRS } from "../../lib/paths";
import { safeHttpsUrl } from "../../lib/safe-https-url";
import { useTranslations } from "../../messages";
import { Button, Notice } from "../../ui";
import { DeliveryDialog } from "../controls/delivery-dialog";
import { DialogSection } from "../controls/dialog-section";
import { Outcome } from "../controls/outcome";
import type { DestinationModalProps } from "../send-modal-props";
import { ArrivingText } from "../sending/arriving-text";
import { isRetryable, resultsAt, resultsOf } from "../sending/destination-results";
import { isTold, outlookOf } from "../sending/outlook-of";
import { SendOutcome } from "../sending/send-outcome";
import { SendTrouble } from "../sending/send-trouble";
import { useDestinationSend } from "../sending/use-destination-send";
import { usePlaces } from "../sending/use-places";
import { ChannelField } from "./channel-field";

/** Posts approved minutes as text to a channel. */
export function SlackPostModal({ sessionId, version, account, onClose, returnFocus }: DestinationModalProps) {
  const t = useTranslations("connectors.sendTo.slackModal");
  const sendTo = useTranslations("connectors.sendTo");
  const sendTime = useSendTime();
  const bindingId = account.binding_id;
  const { send, state } = useDestinationSend({ sessionId, version, bindingId });
  const { view, step, accepted, lastTarget } = state;
  const asked = usePlaces(send.report, searchDestinationTargets, sessionId, bindingId, "");
  const channels = asked.data?.targets;
  const trouble = state.trouble ?? (asked.isError ? "loadFailed" : null);
  const [picked, pick] = useState<DestinationTarget>();
  const channel = picked ?? lastTarget;

  const choice = channel && { target_id: channel.id, target_label: channel.label };
  const outlook = choice && outlookOf(state, choice);
  const [last] = resultsAt(view, channel?.id ?? null);
  const again = last && isRetryable(last) ? last : null;
  const [followed] = resultsOf(view, state.tracked);
  // A dialog posts once, so that nobody floods channels by pressing on.
  const isSpent = accepted.length > 0 && followed?.state !== "failed";
  const posted = followed?.state === "sent" ? followed : null;

  const willPost = channel ? (
    <>
      {t("footer", { channel: channel.label })}
      {last?.state === "sent" && (
        <span className="block font-normal text-ink-600 text-xs">
          {t("alreadyPosted", { at: sendTime(last.at) })}
        </span>
      )}
    </>
  ) : (
    channels && channels.length > 0 && sendTo("chooseDestination")
  );
  const button = { type: "button", variant: "primary", size: "lg", busy: step === "posting" } as const;
  return (
    <DeliveryDialog
      title={t("title")}
      busy={step === "posting"}
      canLeave
      onClose={onClose}
      returnFocus={returnFocus}
      outlook={!trouble && !posted && willPost}
      outcome={
        !trouble &&
        outlook &&
        isTold(outlook.says) &&
        (again?.reason === "target_gone" && outlook.says === "lastFailed" ? (
          // Another try would end the same way.
          <Outcome tone="failed">{t("channelGone")}</Outcome>
        ) : (
          <SendOutcome texts="slackModal" says={outlook.says} doneText={null} />
        ))
      }
      actions={
        again ? (
          <Button
            {...button}
            disabled={step === "accepted" || trouble !== null}
            onClick={() => void send.retry(again.id, [])}
          >
            {t("retry")}
          </Button>
        ) : (
          <Button
            {...button}
            disabled={step !== "posting" && (trouble !== null || isSpent || !outlook?.canSend)}
            onClick={() => choice && void send.send(choice)}
          >
            {t("submit")}
          </Button>
        )
      }
    >
      <div className="flex flex-col gap-5">
        <SendTrouble
          trouble={trouble}
          provider={account.provider}
          reconnectText={t("reconnect")}
          onReload={() => {
            void send.load();
            if (asked.isError) void asked.refetch();
          }}
          onLeave={onClose}
        />
        {(view || !trouble) && (
          <div className="grid gap-x-7 gap-y-5 min-[900px]:grid-cols-[304px_minmax(0,1fr)]">
            <div className="flex min-w-0 flex-col gap-4">
              <ChannelField
                channels={channels}
                chosen={channel}
                note={channel && channel.id === lastTarget?.id ? t("lastUsed") : null}
                disabled={step !== "idle" || isSpent || trouble !== null}
                onChoose={pick}
              />
              {posted && <Posted post={posted} />}
            </div>
            <DialogSection title={t("preview")}>
              <ArrivingText text={view?.preview_text} tall />
            </DialogSection>
          </div>
        )}
      </div>
    </DeliveryDialog>
  );
}

function Posted({ post }: { post: OutboxResult }) {
  const t = useTranslations("connectors.sendTo.slackModal");
  const url = safeHttpsUrl(post.external_url);
  return (
    <Notice tone="ok" announce="status">
      <p className="flex items-center gap-2 font-semibold">
        <CheckIcon />
        {t("posted")}
      </p>
      {url && (
        <a
          href={url}
          {...EXTERNAL_LINK_ATTRS}
          className="ml-6 inline-flex items-center gap-1.5 text-link max-sm:min-h-touch"
        >
          {t("openInSlack")}
          <ExternalLinkIcon />
        </a>
      )}
    </Notice>
  );
}
