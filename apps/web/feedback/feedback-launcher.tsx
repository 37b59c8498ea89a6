import { isFeedbackAvailable } from "@rurove/api-client/resources/feedback";
import { useEffect, useEffectEvent, useState } from "react";
import { ChatIcon } from "../icons";
import { useTranslations } from "../messages";
import { getApiClient } from "../service/registry";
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
  const [isAvailable, setAvailable] = useState(false);
  const [isOpen, setOpen] = useState(false);
  const report = useEffectEvent(onAvailability);

  useEffect(() => {
    isFeedbackAvailable(getApiClient()).then(
      (available) => {
        setAvailable(available);
        report(available);
      },
      () => {},
    );
  }, []);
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
