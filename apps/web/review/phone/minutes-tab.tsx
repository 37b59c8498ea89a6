import type { ReactNode } from "react";
import type { EvidenceLinks } from "../../document/read-minutes";
import { useTranslations } from "../../messages";
import { EditState } from "../editing/edit-bar";
import { EditedMinutes } from "../editing/edited-minutes";
import { useEditing } from "../editing/editing-provider";
import { MinutesNotices } from "../head/minutes-notices";
import { StatusLine, useDraftNotice } from "../head/status-line";
import { useReading } from "../reading/reading-provider";
import { ShownMinutes } from "../reading/shown-minutes";
import { useReview } from "../use-review";
import { PhoneEditedMinutes } from "./phone-edited-minutes";

interface MinutesTabProps {
  fontSize: ReactNode;
  links: EvidenceLinks;
}

/** The minutes, or their corrections, below what must be known of them */
export function MinutesTab({ fontSize, links }: MinutesTabProps) {
  const { minutes } = useReview();
  const editing = useEditing();
  const { size } = useReading();
  const t = useTranslations("common.review");
  const notice = useDraftNotice();
  const { edit } = editing;
  const edited = { editing, bodyMarkdown: minutes.body_markdown, fontSize: size.minutes };
  return (
    <>
      <div className="sticky top-0 z-2 flex min-h-12 items-center gap-1.5 border-ink-200 border-b bg-surface pr-1.5 pl-4">
        {edit ? (
          <EditState />
        ) : (
          <>
            <StatusLine />
            <span className="ml-auto">{fontSize}</span>
          </>
        )}
      </div>
      <MinutesNotices />
      <div className="px-4 pt-4 pb-8">
        {(edit ? t("phone.editHelp") : notice) && (
          <p className="phrase mb-3.5 text-ink-600 text-xs">{edit ? t("phone.editHelp") : notice}</p>
        )}
        {edit?.document && <EditedMinutes edit={edit} {...edited} />}
        {edit && !edit.document && <PhoneEditedMinutes edit={edit} {...edited} />}
        {!edit && <ShownMinutes links={links} />}
      </div>
    </>
  );
}
