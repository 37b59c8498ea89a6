import { useId, useRef, useState } from "react";
import { MoreIcon, PersonIcon, TrashIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { BottomSheet, IconButton, MenuRow, MenuSeparator } from "../../ui";
import { FolderImport } from "../overview/folder-import";
import { useFolderStart } from "../overview/use-folder-start";
import { DeleteFolderSheet } from "../removal/delete-folder-sheet";
import type { FolderHeadProps } from "./folder-head";
import { ownsSharedFolder } from "./owns-shared-folder";

interface PhoneFolderHeadProps extends FolderHeadProps {
  onChangeOwner: () => void;
}

/** Recording starts from the navigation, in this folder. */
export function PhoneFolderHead({ folder, title, count, onChangeOwner }: PhoneFolderHeadProps) {
  const t = useTranslations("common.projects.deleteFolder");
  const owner = useTranslations("orgAdmin.folderOwner");
  const sessions = useTranslations("common.sessions");
  const seat = useTranslations("orgAdmin.memberSeat.missing");
  const [open, setOpen] = useState<"menu" | "delete" | null>(null);
  const dots = useRef<HTMLButtonElement>(null);
  const start = useFolderStart(folder.id);
  const noteId = useId();
  const isOwner = ownsSharedFolder(folder);
  const close = () => setOpen(null);
  return (
    <header className="pt-1 pb-2">
      <div className="flex items-center justify-between gap-2 pr-1.5 pl-4">
        <h1 className="wrap-anywhere min-w-0 py-2 font-semibold text-md">{title}</h1>
        {isOwner && (
          <IconButton
            ref={dots}
            label={sessions("menuLabel", { title })}
            size="lg"
            className="rounded-full"
            aria-haspopup="dialog"
            aria-expanded={open === "menu"}
            onClick={() => setOpen("menu")}
          >
            <MoreIcon size={20} />
          </IconButton>
        )}
      </div>
      <div className="flex flex-wrap items-center justify-between gap-x-3 gap-y-1 px-4">
        <p className="num text-ink-600 text-xs">{count}</p>
        <FolderImport start={start} noteId={noteId} />
      </div>
      {start.hasSeat === false && start.offersImport && (
        <p id={noteId} className="phrase px-4 pt-2 text-ink-600 text-xs">
          {seat("startNoBot")}
        </p>
      )}
      {isOwner && open === "menu" && (
        <BottomSheet
          title={title}
          closeLabel={sessions("closeDialog")}
          onClose={close}
          returnFocus={dots.current}
        >
          <MenuRow
            lead={<PersonIcon />}
            className="min-h-touch"
            onClick={() => {
              close();
              onChangeOwner();
            }}
          >
            {owner("change")}
          </MenuRow>
          <MenuSeparator />
          <MenuRow lead={<TrashIcon />} danger className="min-h-touch" onClick={() => setOpen("delete")}>
            {t("action")}
          </MenuRow>
        </BottomSheet>
      )}
      {isOwner && open === "delete" && (
        <DeleteFolderSheet folder={folder} onClose={close} returnFocus={dots.current} />
      )}
    </header>
  );
}
