import type { ReactNode } from "react";
import type { EvidenceLinks } from "../../document/read-minutes";
import { useTranslations } from "../../messages";
import { ConflictChoices } from "../editing/conflict-choices";
import { EditState } from "../editing/edit-bar";
import { EditedMinutes } from "../editing/edited-minutes";
import { useEditing } from "../editing/editing-provider";
import { MinutesNotices } from "../head/minutes-notices";
import { StatusLine, useDraftNotice } from "../head/status-line";
import { MinutesWords } from "../reading/minutes-words";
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
  const { conflict } = editing;
  const edit = conflict ? null : editing.edit;
  const edited = { editing, bodyMarkdown: minutes.body_markdown, fontSize: size.minutes };
  const help = edit ? t("phone.editHelp") : !conflict && notice;
  return (
    <>
      <div className="sticky top-0 z-2 flex min-h-12 items-center gap-1.5 border-ink-200 border-b bg-surface pr-1.5 pl-4">
        {editing.edit ? (
          <EditState />
        ) : (
          <>
            <StatusLine />
            <span className="ml-auto">{fontSize}</span>
          </>
        )}
      </div>
      <MinutesNotices />
      {/* biome-ignore lint/a11y/noStaticElementInteractions: hears of the fields inside */}
      <div className="px-4 pt-4 pb-8" onFocus={editing.turnToField}>
        {help && <p className="phrase mb-3.5 text-ink-600 text-xs">{help}</p>}
        <MinutesWords>
          {conflict && (
            <ConflictChoices
              conflict={conflict}
              bodyMarkdown={minutes.body_markdown}
              fontSize={size.minutes}
            />
          )}
          {edit?.document && <EditedMinutes edit={edit} {...edited} />}
          {edit && !edit.document && <PhoneEditedMinutes edit={edit} {...edited} />}
          {!editing.edit && <ShownMinutes links={links} />}
        </MinutesWords>
      </div>
    </>
  );
}
