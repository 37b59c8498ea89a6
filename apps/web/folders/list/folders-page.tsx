import { listProjects, type ProjectList, type ProjectSummary } from "@rurove/api-client/resources/projects";
import { memo, useDeferredValue, useRef } from "react";
import { FolderIcon, PlusIcon } from "../../icons";
import { UnreadWords } from "../../kept-here/unread-words";
import { useKeptText } from "../../kept-here/use-kept-text";
import { useReturn } from "../../lib/use-return";
import { useStaysOpen } from "../../lib/use-stays-open";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { changedPart } from "../../service/changed";
import { type LoadedAnswer, useLoadedAnswer } from "../../service/loaded-answer";
import { Button, EmptyState, PageHeader, useSuccess } from "../../ui";
import { CreateFolderForm } from "./create-folder-form";
import { FolderCard } from "./folder-card";

/** The folders that the member belongs to. */
export function FoldersPage({ loaded }: { loaded: LoadedAnswer<ProjectList> }) {
  const t = useTranslations("common.projects");
  const isPhone = useIsPhone();
  const { data: list, refetch } = useLoadedAnswer(loaded);
  const { projects, can_create: canCreate } = list;
  const [name, keepName, keptNames] = useKeptText("new folder");
  // A name that was interrupted opens the form by itself.
  const [isCreating, setCreating] = useStaysOpen(canCreate && name !== null);
  const opener = useRef<HTMLButtonElement>(null);
  const { showSuccess, toast } = useSuccess();
  useReturn(() => void refetch());

  const close = () => {
    setCreating(false);
    keepName(null);
    opener.current?.focus();
  };
  const take = (folder: ProjectSummary) => {
    changedPart(listProjects, (now) => ({
      ...now,
      projects: [folder, ...now.projects.filter(({ id }) => id !== folder.id)],
    }));
    close();
    if (isPhone) showSuccess(t("phone.created", { name: folder.name }));
  };

  const isEmpty = projects.length === 0 && !isCreating;
  const createButton = canCreate && (
    <Button
      ref={opener}
      type="button"
      variant={isCreating ? "default" : "primary"}
      size="lg"
      className="max-sm:min-h-touch"
      data-app-tour="folders-actions"
      onClick={() => setCreating(true)}
    >
      <PlusIcon />
      {t("create")}
    </Button>
  );
  const count = t("count", { n: projects.length });
  return (
    <div className="max-w-[111.5rem]">
      {isPhone ? (
        <header className="flex items-center justify-between gap-3 px-4 pt-1 pb-2.5">
          <h1 className="sr-only">{t("title")}</h1>
          <p className="phrase num text-ink-600 text-xs">{count}</p>
          {!isEmpty && createButton}
        </header>
      ) : (
        <PageHeader title={t("title")} count={count} actions={!isEmpty && createButton} />
      )}
      <div className="sm:mt-3" data-app-tour="folders-list">
        <UnreadWords place={keptNames} className="pb-3 max-sm:px-4" />
        {isCreating && (
          <CreateFolderForm
            name={name ?? ""}
            onType={(typed) => keepName(typed || null)}
            known={projects}
            onCreated={take}
            onCancel={close}
          />
        )}
        {isEmpty ? (
          <EmptyState
            icon={<FolderIcon size={32} strokeWidth={1.4} />}
            line={t(canCreate ? "empty" : "emptyNoPermission")}
            action={createButton}
          />
        ) : (
          <FolderCards folders={projects} />
        )}
      </div>
      <p className="phrase mt-4 text-ink-600 text-xs max-sm:mt-0 max-sm:px-4 max-sm:py-3">{t("scopeNote")}</p>
      {toast}
    </div>
  );
}

/** More than a window shows; the others follow when there is time. */
const FIRST_FOLDERS = 60;

/** By itself, so that typing the name of a new folder draws none of the others. */
const FolderCards = memo(function FolderCards({ folders }: { folders: readonly ProjectSummary[] }) {
  // Only as the page opens: a folder that was made is there at once.
  const isWhole = useDeferredValue(true, false);
  const shown = isWhole ? folders : folders.slice(0, FIRST_FOLDERS);
  return (
    <ul className="border-ink-200 max-sm:border-y max-sm:bg-surface sm:grid sm:grid-cols-[repeat(auto-fill,minmax(min(100%,320px),1fr))] sm:gap-3 3xl:grid-cols-[repeat(auto-fill,minmax(24rem,1fr))] 3xl:gap-4">
      {shown.map((folder) => (
        <FolderCard key={folder.id} folder={folder} />
      ))}
    </ul>
  );
});
