import type { ReactNode } from "react";
import { useTranslations } from "../../messages";
import { DialogActions, Notice } from "../../ui";
import { type Audience, isOutside } from "../rules/audiences";
import { type ShareQuestion, useShareForm } from "./share-form";

interface QuestionParts {
  title: string;
  body: ReactNode;
  /** Cancel has the focus first, whatever is asked. */
  actions: ReactNode;
  cancel: () => void;
}

/** What has to be answered before somebody is shut out or let in, in the parts of a dialog. Null without a question. */
export function useQuestion(): QuestionParts | null {
  const t = useTranslations("common.sharing");
  const { ask, confirm, question, touch } = useShareForm();
  if (!question) return null;
  const texts = {
    stop: { title: t("confirmation.stop"), action: t("revoke") },
    audience: { title: t("confirmAudience.title"), action: t("confirmAudience.action") },
    passcode: { title: t("confirmPasscode.title"), action: t("changePasscode") },
  }[question.of];
  const cancel = () => ask(null);
  return {
    title: texts.title,
    body: <QuestionBody question={question} />,
    actions: (
      <DialogActions
        autoFocus
        cancelLabel={t("cancel")}
        onCancel={cancel}
        confirmLabel={texts.action}
        onConfirm={confirm}
        tone={question.of === "stop" ? "dangerSolid" : "primary"}
        fill={touch}
      />
    ),
    cancel,
  };
}

function QuestionBody({ question }: { question: ShareQuestion }) {
  const t = useTranslations("common.sharing");
  if (question.of === "audience") return <AudienceChange next={question.next} />;
  return (
    <p className="phrase text-ink-700">
      {t(question.of === "stop" ? "stopWarning" : "confirmPasscode.body")}
    </p>
  );
}

function AudienceChange({ next }: { next: Audience }) {
  const t = useTranslations("common.sharing");
  const { record } = useShareForm();
  const row = (caption: string, audience: Audience) => (
    <>
      <dt className="text-ink-600">{caption}</dt>
      <dd className="font-medium">{t(`audience.${audience}`)}</dd>
    </>
  );
  return (
    <div className="flex flex-col gap-3.5">
      <dl className="grid grid-cols-[auto_minmax(0,1fr)] gap-x-2 gap-y-2">
        {row(t("confirmAudience.from"), record.settings.audience)}
        {row(t("confirmAudience.to"), next)}
      </dl>
      <Notice tone={isOutside(next) ? "warn" : "neutral"}>{t(`audienceEffect.${next}`)}</Notice>
      <p className="phrase text-ink-600">{t("linkStays")}</p>
    </div>
  );
}
