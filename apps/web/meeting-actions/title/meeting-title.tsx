import { useTranslations } from "../../messages";
import { EditableTitle, MeetingHeading } from "../../ui";
import type { Rename } from "./use-rename";

interface MeetingTitleProps {
  title: string;
  /** Without it the member may not change the title. */
  rename?: Rename | false;
  /** Why it can't be changed now */
  unavailable?: string;
}

/** The heading of a meeting's page */
export function MeetingTitle({ title, rename, unavailable }: MeetingTitleProps) {
  const t = useTranslations("common.review");
  if (!rename)
    return <MeetingHeading title={title} className="wrap-anywhere line-clamp-2 font-semibold text-lg" />;
  return (
    <div className="min-w-0">
      <EditableTitle
        wrap
        title={title}
        label={t("renameTitle")}
        onSave={rename.run}
        unavailable={unavailable}
        error={rename.error}
      />
    </div>
  );
}
