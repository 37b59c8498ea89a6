import {
  FOLDER_NAME_MAX_LENGTH,
  listProjects,
  type ProjectSummary,
} from "@rurove/api-client/resources/projects";
import { type FormEvent, useEffect, useEffectEvent, useRef, useState } from "react";
import { useTranslations } from "../../messages";
import { askConsent } from "../../navigation/leaving/ask-consent";
import { useLeaveGuard } from "../../navigation/leaving/use-leave-guard";
import { underWay } from "../../saving/under-way";
import { useChange } from "../../saving/use-change";
import { changed } from "../../service/changed";
import { refusalOf } from "../../service/refusal";
import { Button, Card, FormField, isEscape, Notice, TextInput } from "../../ui";
import { folderCreation, LEFT_FOLDER } from "./folder-creation";

interface CreateFolderFormProps {
  name: string;
  onType: (name: string) => void;
  /** The folders that were there before */
  known: readonly ProjectSummary[];
  onCreated: (folder: ProjectSummary) => void;
  onCancel: () => void;
}

export function CreateFolderForm({ name, onType, known, onCreated, onCancel }: CreateFolderFormProps) {
  const t = useTranslations("common.projects");
  const [fault, setFault] = useState<"nameRequired" | "nameTooLong" | null>(null);
  const { isBusy, error, forgetError, run } = useChange();
  const field = useRef<HTMLInputElement>(null);
  // It is here again: tried once more from its notice, too, it would be there twice.
  const takeBack = useEffectEvent(() => underWay().takeBack<string>(LEFT_FOLDER, (left) => left === name));
  useEffect(() => void takeBack(), []);
  /** On its way, it waits for nobody here: otherwise whoever comes back would find it once more. */
  const [sent, setSent] = useState("");
  useLeaveGuard(name.trim() ? "unsaved" : null, async (proceed, cancel) => {
    if (!(await askConsent("unsaved"))) return cancel();
    onCancel();
    proceed();
  });

  const submit = async (event: FormEvent) => {
    event.preventDefault();
    if (isBusy) return;
    const wanted = name.trim();
    const found =
      wanted === "" ? "nameRequired" : wanted.length > FOLDER_NAME_MAX_LENGTH ? "nameTooLong" : null;
    setFault(found);
    forgetError();
    if (found) return field.current?.focus();
    setSent(wanted);
    onType("");
    const created = await run({
      ...folderCreation(wanted, known),
      onFailed: () => onType(wanted),
      onDone() {
        changed(listProjects);
        onType("");
      },
    });
    if (created) onCreated(created.result);
  };

  return (
    <Card className="mb-3 px-5 pt-3.5 pb-4.5 max-sm:mb-0 max-sm:rounded-none max-sm:border-x-0 max-sm:border-b-0 max-sm:px-4 max-sm:shadow-none">
      <form onSubmit={submit} className="flex flex-wrap items-end gap-2">
        <div className="w-full sm:w-112">
          <FormField label={t("nameLabel")} error={fault && t(fault)}>
            <TextInput
              ref={field}
              id="new-project-name"
              // The form opens because somebody wants to type here.
              autoFocus
              autoComplete="off"
              maxLength={FOLDER_NAME_MAX_LENGTH}
              placeholder={t("namePlaceholder")}
              value={isBusy ? sent : name}
              readOnly={isBusy}
              onChange={(event) => onType(event.target.value)}
              onKeyDown={(event) => {
                if (!isEscape(event.nativeEvent) || isBusy) return;
                event.stopPropagation();
                onCancel();
              }}
            />
          </FormField>
        </div>
        <div className={`flex gap-2 ${fault ? "sm:mb-6" : ""}`}>
          <Button variant="primary" busy={isBusy} className="min-h-control px-5">
            {t("submit")}
          </Button>
          <Button type="button" disabled={isBusy} className="min-h-control px-5" onClick={onCancel}>
            {t("cancel")}
          </Button>
        </div>
      </form>
      {error !== null && (
        <div className="mt-3">
          <Notice tone="warn" announce="alert">
            {t("createFailed", { code: refusalOf(error).code })}
          </Notice>
        </div>
      )}
    </Card>
  );
}
