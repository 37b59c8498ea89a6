import { spokenLanguage } from "../../lib/spoken-language";
import { useTranslations } from "../../messages";
import { EditableTitle } from "../../ui";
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
    return (
      <h1
        dir="auto"
        lang={spokenLanguage(title)}
        title={title}
        className="wrap-anywhere line-clamp-2 font-semibold text-lg"
      >
        {title}
      </h1>
    );
  return (
    <div className="min-w-0">
      <EditableTitle
        wrap
        title={title}
        label={t("renameTitle")}
        onSave={rename.run}
        unavailable={unavailable}
        error={rename.hasFailed && t("renameFailed")}
      />
    </div>
  );
}
