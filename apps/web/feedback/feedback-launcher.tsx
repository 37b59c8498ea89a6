import { isFeedbackAvailable } from "@rurove/api-client/resources/feedback";
import { useEffect, useEffectEvent, useState } from "react";
import { ChatIcon } from "../icons";
import { useTranslations } from "../messages";
import { useAnswer } from "../service/use-answer";
import { IconButton } from "../ui";
import { NotHereYetDialog } from "../ui/display/not-here-yet";

interface Props {
  /** Every increase opens the dialog. */
  openRequest: number;
  /** Learns once whether the organisation takes feedback. */
  onAvailability: (available: boolean) => void;
  className?: string;
}

export function FeedbackLauncher({ openRequest, onAvailability, className }: Props) {
  const t = useTranslations("common.feedback");
  const { data: isAvailable } = useAnswer(isFeedbackAvailable);
  const [isOpen, setOpen] = useState(false);
  const report = useEffectEvent(onAvailability);

  useEffect(() => {
    if (isAvailable !== undefined) report(isAvailable);
  }, [isAvailable]);
  useEffect(() => {
    if (openRequest > 0) setOpen(true);
  }, [openRequest]);

  if (!isAvailable) return null;
  return (
    <>
      <IconButton label={t("button")} className={className} onClick={() => setOpen(true)}>
        <ChatIcon size={20} />
      </IconButton>
      {isOpen && <NotHereYetDialog title={t("button")} onClose={() => setOpen(false)} />}
    </>
  );
}
