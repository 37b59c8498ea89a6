import {
  type DestinationTarget,
  type OutboxResult,
  searchDestinationTargets,
} from "@rurove/api-client/resources/minutes-destinations";
import { useState } from "react";
import { useFailureReason } from "../../connectors/use-failure-reason";
import { useSendTime } from "../../connectors/use-send-time";
import { CheckIcon, ExternalLinkIcon } from "../../icons";
import { EXTERNAL_LINK_ATTRS } from "../../lib/paths";
import { safeHttpsUrl } from "../../lib/safe-https-url";
import { useTranslations } from "../../messages";
import { Notice } from "../../ui";
import { DialogSection } from "../controls/dialog-section";
import { Outcome } from "../controls/outcome";
import type { DestinationModalProps } from "../send-modal-props";
import { ArrivingText } from "../sending/arriving-text";
import { isRetryable, resultsAt, resultsOf } from "../sending/destination-results";
import { isTold, outlookOf } from "../sending/outlook-of";
import { SendDialog } from "../sending/send-dialog";
import { SendOutcome } from "../sending/send-outcome";
import { useDestinationSend } from "../sending/use-destination-send";
import { usePlaces } from "../sending/use-places";
import { ChannelField } from "./channel-field";

/** Posts approved minutes as text to a channel. */
export function SlackPostModal({ account, onClose, returnFocus, ...minutes }: DestinationModalProps) {
  const { sessionId } = minutes;
  const t = useTranslations("connectors.sendTo.slackModal");
  const sendTo = useTranslations("connectors.sendTo");
  const sendTime = useSendTime();
  const reasonOf = useFailureReason();
  const bindingId = account.binding_id;
  const { send, state } = useDestinationSend({ ...minutes, bindingId, provider: "slack" });
  const { view, step, tracked, lastTarget } = state;
  const asked = usePlaces(send.report, searchDestinationTargets, sessionId, bindingId, "");
  const channels = asked.data?.targets;
  const trouble = state.trouble ?? (asked.isError ? "loadFailed" : null);
  const [picked, pick] = useState<DestinationTarget>();
  const channel = picked ?? lastTarget;

  const choice = channel && { target_id: channel.id, target_label: channel.label };
  const outlook = choice && outlookOf(state, choice);
  const [last] = resultsAt(view, channel?.id ?? null);
  const again = last && isRetryable(last) ? last : null;
  const [followed] = resultsOf(view, tracked);
  // A dialog posts once, so that nobody floods channels by pressing on.
  const isSpent = tracked.length > 0 && followed?.state !== "failed";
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
  const hasFailedThere = outlook?.says === "lastFailed" || (outlook?.says === "failed" && !state.failure);
  const reason = hasFailedThere && reasonOf("slack", last?.reason);
  return (
    <SendDialog
      {...{ account, step, trouble, onClose, returnFocus }}
      texts="slackModal"
      onReload={() => {
        void send.load();
        if (asked.isError) void asked.refetch();
      }}
      outlook={view !== null && !posted && willPost}
      outcome={
        outlook &&
        isTold(outlook.says) &&
        (reason ? (
          <Outcome tone="failed">{reason}</Outcome>
        ) : (
          <SendOutcome
            sessionId={sessionId}
            onLeave={onClose}
            texts="slackModal"
            says={outlook.says}
            doneText={null}
          />
        ))
      }
      action={
        again
          ? { label: t("retry"), canPress: step === "idle", press: () => void send.retry(again.id, []) }
          : {
              label: t("submit"),
              canPress: !isSpent && outlook?.canSend === true,
              press: () => choice && void send.send(choice),
            }
      }
    >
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
    </SendDialog>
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
