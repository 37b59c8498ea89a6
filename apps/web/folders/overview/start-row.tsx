import { useId } from "react";
import { MicrophoneIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { AppLink } from "../../navigation/app-link";
import { Button, buttonLook } from "../../ui";
import { FolderImport } from "./folder-import";
import { useFolderStart } from "./use-folder-start";

interface StartRowProps {
  folderId: string;
  /** Something else on the page is to be pressed first */
  quiet: boolean;
}

/** The ways into a meeting of this folder. */
export function StartRow({ folderId, quiet }: StartRowProps) {
  const t = useTranslations("common.projects");
  const seat = useTranslations("orgAdmin.memberSeat.missing");
  const start = useFolderStart(folderId);
  const noteId = useId();
  const look = { variant: quiet ? "default" : "primary", size: "lg" } as const;
  const content = (
    <>
      <MicrophoneIcon size={18} />
      {t("startMeeting")}
    </>
  );
  return (
    <div className="mb-5 flex flex-col gap-2">
      <div className="flex flex-wrap items-center gap-2">
        {start.hasSeat === false ? (
          <Button type="button" {...look} disabled aria-describedby={noteId}>
            {content}
          </Button>
        ) : (
          <AppLink href={start.hrefOf()} {...buttonLook(look)}>
            {content}
          </AppLink>
        )}
        <FolderImport start={start} noteId={noteId} />
      </div>
      {start.hasSeat === false && (
        <p id={noteId} className="phrase text-ink-600">
          {seat("startNoBot")}
        </p>
      )}
    </div>
  );
}
