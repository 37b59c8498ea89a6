import { isFeedbackAvailable } from "@rurove/api-client/resources/feedback";
import { useEffect, useEffectEvent, useState } from "react";
import { ChatIcon } from "../icons";
import { loadedLater } from "../lib/loaded-later";
import { useTranslations } from "../messages";
import { getApiClient } from "../service/registry";
import { useAnswer } from "../service/use-answer";
import { IconButton, useSuccess } from "../ui";
import { createFeedbackDraft } from "./create-feedback-draft";

interface Props {
  /** Every increase opens the dialog. */
  openRequest: number;
  /** Learns once whether the organisation takes feedback. */
  onAvailability: (available: boolean) => void;
  className?: string;
}

const FeedbackDialog = loadedLater(() => import("./feedback-dialog"));

export function FeedbackLauncher({ openRequest, onAvailability, className }: Props) {
  const t = useTranslations("common.feedback");
  const { data: isAvailable } = useAnswer(isFeedbackAvailable);
  const [isOpen, setOpen] = useState(false);
  // A picture that is still being made ready when the dialog closes joins the others.
  const [draft] = useState(() => createFeedbackDraft(getApiClient()));
  const { showSuccess, toast } = useSuccess();
  const report = useEffectEvent(onAvailability);

  useEffect(() => {
    if (isAvailable !== undefined) report(isAvailable);
  }, [isAvailable]);
  useEffect(() => draft.dispose, [draft]);
  useEffect(() => {
    if (openRequest > 0) setOpen(true);
  }, [openRequest]);

  if (!isAvailable) return null;
  return (
    <>
      <IconButton
        label={t("button")}
        aria-haspopup="dialog"
        className={className}
        onClick={() => setOpen(true)}
      >
        <ChatIcon size={20} />
      </IconButton>
      {isOpen && (
        <FeedbackDialog
          draft={draft}
          onClose={() => setOpen(false)}
          onSent={() => {
            setOpen(false);
            showSuccess(t("sent"));
          }}
        />
      )}
      {toast}
    </>
  );
}
