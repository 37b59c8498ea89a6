import { useState } from "react";
import { useTranslations } from "../messages";
import { InlineNotice } from "../ui";
import { ContentHead } from "./content-head";
import { PasscodeGate } from "./gates/passcode-gate";
import { RetryButton } from "./gates/retry-button";
import { ShareMessage } from "./gates/share-message";
import { SignInGate } from "./gates/sign-in-gate";
import { SharedLive } from "./live/shared-live";
import { SharedMeetingView } from "./meeting/shared-meeting-view";
import { createShareClient } from "./record/create-share-client";
import { useSharedMeeting } from "./record/use-shared-meeting";

interface SharedMeetingContentProps {
  token: string;
  shareId: string;
}

/** The shared meeting, or whatever stands between it and the viewer. */
export function SharedMeetingContent({ token, shareId }: SharedMeetingContentProps) {
  const t = useTranslations("common.sharing");
  const [client] = useState(() => createShareClient({ baseUrl: "", token }));
  const meeting = useSharedMeeting(client, shareId);
  const { gate, content, status, refresh } = meeting;
  const retry = <RetryButton onRetry={refresh} />;

  if (status === "ended") return <ShareMessage title={t("ended")} />;
  if (status === "stranger") return <SignInGate isStranger onCheck={refresh} />;
  if (status === "unavailable")
    return (
      <ShareMessage title={t("unavailable")} description={t("unavailableHelp")}>
        {retry}
      </ShareMessage>
    );
  if (gate && "auth_required" in gate)
    return gate.auth_required === "login" ? (
      <SignInGate onCheck={refresh} />
    ) : (
      <PasscodeGate client={client} shareId={shareId} onEntered={refresh} />
    );
  if (!gate || !content)
    return status === "offline" ? (
      <ShareMessage title={t("offline")}>{retry}</ShareMessage>
    ) : (
      <ShareMessage title={t("loading")} />
    );

  const notice = status === "offline" && (
    <div className="pr-4 pb-2 pl-5 max-sm:pl-4">
      <InlineNotice action={<RetryButton size="sm" onRetry={refresh} />}>{t("offline")}</InlineNotice>
    </div>
  );
  const shown = { client, shareId, grant: gate, meeting: { ...meeting, content }, notice };
  if (gate.kind === "meeting") return <SharedMeetingView {...shown} />;
  if (gate.content.transcript) return <SharedLive {...shown} />;
  return (
    <>
      <ContentHead content={content} grant={gate} />
      {notice}
    </>
  );
}
