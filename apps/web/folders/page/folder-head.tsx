import type { ProjectDetail } from "@rurove/api-client/resources/projects";
import { useRef, useState } from "react";
import { TrashIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { Button, PageHeader } from "../../ui";
import { DeleteFolderQuestion } from "../removal/delete-folder-question";
import { ownsSharedFolder } from "./owns-shared-folder";

export interface FolderHeadProps {
  folder: ProjectDetail;
  title: string;
  count: string;
}

export function FolderHead({ folder, title, count }: FolderHeadProps) {
  const t = useTranslations("common.projects.deleteFolder");
  const [isAsking, setAsking] = useState(false);
  const opener = useRef<HTMLButtonElement>(null);
  const canDelete = ownsSharedFolder(folder);
  return (
    <>
      <PageHeader
        title={<span className="wrap-anywhere">{title}</span>}
        count={count}
        actions={
          canDelete && (
            <Button
              ref={opener}
              type="button"
              variant="ghost"
              size="lg"
              aria-expanded={isAsking}
              onClick={() => setAsking(!isAsking)}
            >
              <TrashIcon />
              {t("action")}
            </Button>
          )
        }
      />
      {isAsking && canDelete && (
        <DeleteFolderQuestion
          folder={folder}
          onClose={() => {
            setAsking(false);
            opener.current?.focus();
          }}
        />
      )}
    </>
  );
}
