import { useState } from "react";
import { isPhoneViewport } from "../lib/viewport";
import { useTranslations } from "../messages";
import { Badge, ResponsiveDialog } from "../ui";
import { AudienceField } from "./form/audience-field";
import { ContentsField } from "./form/contents-field";
import { ExpiryField } from "./form/expiry-field";
import { PasscodeField } from "./form/passcode-field";
import { PeopleField } from "./form/people-field";
import { ShareActions } from "./form/share-actions";
import { ShareFormProvider, useShareForm } from "./form/share-form";
import { useQuestion } from "./form/use-question";
import { useShareDates } from "./form/use-share-dates";
import { LinkBox } from "./link/link-box";
import type { Share } from "./use-share";

/** Who else may see a finished meeting, and what of it. */
export const ShareDialog = ({ share }: { share: Share }) => share.isOpen && <OpenShareDialog share={share} />;

function OpenShareDialog({ share }: { share: Share }) {
  // What somebody is in the middle of stays as it is when the window changes.
  const [isPhone] = useState(isPhoneViewport);
  return (
    <ShareFormProvider share={share} touch={isPhone}>
      <MeetingShare />
    </ShareFormProvider>
  );
}

function MeetingShare() {
  const t = useTranslations("common.sharing");
  const { moment } = useShareDates();
  const { isActive, record, settings, share, touch } = useShareForm();
  return (
    <ResponsiveDialog
      phone={touch}
      size="small"
      centered={false}
      title={<ShareTitle>{t("meetingTitle")}</ShareTitle>}
      closeLabel={t("close")}
      onClose={share.close}
      footer={<ShareActions onDone={share.close} />}
    >
      <div className="flex flex-col gap-3.5">
        <LinkBox footnote={record.expires_at && t("expiresAt", { date: moment(record.expires_at) })} />
        <AudienceField />
        <PeopleField />
        {!isActive && settings.audience === "guest" && <PasscodeField />}
        <ContentsField />
        <ExpiryField />
      </div>
      <QuestionDialog />
    </ResponsiveDialog>
  );
}

/** With the word that it is shared now. */
export function ShareTitle({ children }: { children: string }) {
  const t = useTranslations("common.sharing");
  const { isActive } = useShareForm();
  return (
    <span className="flex flex-wrap items-center gap-2">
      {children}
      {isActive && (
        <Badge tone="approved" plain>
          {t("active")}
        </Badge>
      )}
    </span>
  );
}

function QuestionDialog() {
  const t = useTranslations("common.sharing");
  const { touch } = useShareForm();
  const question = useQuestion();
  if (!question) return null;
  const { title, body, actions, cancel } = question;
  return (
    <ResponsiveDialog
      phone={touch}
      size="small"
      title={title}
      closeLabel={t("close")}
      onClose={cancel}
      footer={touch && actions}
    >
      {body}
      {!touch && <div className="mt-4">{actions}</div>}
    </ResponsiveDialog>
  );
}
