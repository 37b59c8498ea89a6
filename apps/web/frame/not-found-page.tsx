import { useTranslations } from "../messages";
import { BackToMeetings } from "./back-to-meetings";
import { StatusCard } from "./status-card";

export function NotFoundPage({ className }: { className?: string }) {
  const t = useTranslations("common.pageStatus");
  return (
    <StatusCard title={t("notFoundTitle")} actions={<BackToMeetings />} className={className}>
      {t("notFoundBody")}
    </StatusCard>
  );
}
