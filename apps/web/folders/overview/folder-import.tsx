import { useState } from "react";
import { ImportButton } from "../../recording-parts/start-menu/import-button";
import type { FolderStart } from "./use-folder-start";

interface FolderImportProps {
  start: FolderStart;
  /** Says why nothing can be started, to those without a seat */
  noteId: string;
}

export function FolderImport({ start, noteId }: FolderImportProps) {
  const [isOpen, setOpen] = useState(false);
  return (
    <ImportButton
      startOptions={start.startOptions}
      blockedBy={start.hasSeat === false ? noteId : undefined}
      hrefOf={start.hrefOf}
      isOpen={isOpen}
      onOpenChange={setOpen}
      className="max-sm:min-h-touch"
    />
  );
}
