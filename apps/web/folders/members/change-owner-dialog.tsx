import {
  getProject,
  type ProjectCandidate,
  type ProjectDetail,
  setProjectOwner,
} from "@rurove/api-client/resources/projects";
import { useState } from "react";
import { useTranslations } from "../../messages";
import { changeOf } from "../../saving/change-texts";
import { useChange } from "../../saving/use-change";
import { changeErrorCode, refusalOf } from "../../service/refusal";
import { FormDialog, FormField, Select } from "../../ui";
import { folderUnsure } from "../page/use-folder";

interface ChangeOwnerDialogProps {
  folder: ProjectDetail;
  candidates: readonly ProjectCandidate[];
  /** Chosen from the start; "" for nobody */
  initial: string;
  onClose: () => void;
}

/** Hands the folder to a member, or to a colleague who becomes one by that. */
export function ChangeOwnerDialog({ folder, candidates, initial, onClose }: ChangeOwnerDialogProps) {
  const t = useTranslations("orgAdmin.folderOwner");
  const join = useTranslations("common.punctuation");
  const { id, name, members } = folder;
  const [chosen, setChosen] = useState(initial);
  const { isBusy, error, run } = useChange();
  const groups = [
    [t("inFolder"), members.filter(({ is_owner }) => !is_owner)],
    [t("inOrg"), candidates],
  ] as const;
  const person = groups.flatMap(([, people]) => people).find(({ user_id }) => user_id === chosen);
  /** Who has left meanwhile, or was suspended */
  const [gone, setGone] = useState<string | null>(null);

  const submit = async () => {
    setGone(null);
    const isDone = await run({
      of: `members of ${id}`,
      texts: changeOf(name),
      send: (client) => setProjectOwner(client, id, chosen),
      async ifLost(client) {
        const now = await getProject(client, id);
        return now.members.some(({ user_id, is_owner }) => is_owner && user_id === chosen) ? undefined : null;
      },
      onDone: () => folderUnsure(id),
      onFailed(refused) {
        if (refusalOf(refused).key?.endsWith(".not_active")) {
          setGone(person?.display_name ?? "");
          setChosen("");
        }
      },
    });
    if (isDone) onClose();
  };
  return (
    <FormDialog
      title={t("title", { name })}
      submitLabel={t("confirm")}
      busyLabel={t("working")}
      busy={isBusy}
      canSubmit={person !== undefined}
      error={
        gone !== null
          ? t("refusals.not_active", { name: gone })
          : error !== null && t("error", { code: changeErrorCode(error) })
      }
      onSubmit={submit}
      onClose={onClose}
    >
      <FormField label={t("newOwner")}>
        <Select
          data-autofocus
          value={chosen}
          disabled={isBusy}
          onChange={(event) => setChosen(event.target.value)}
        >
          <option value="" disabled>
            {t("choose")}
          </option>
          {groups.map(
            ([label, people]) =>
              people.length > 0 && (
                <optgroup key={label} label={label}>
                  {people.map(({ user_id, display_name, email }) => (
                    <option key={user_id} value={user_id}>
                      {join("bracketed", { words: display_name, more: email })}
                    </option>
                  ))}
                </optgroup>
              ),
          )}
        </Select>
      </FormField>
      <p className="phrase text-ink-600">{t("effect")}</p>
    </FormDialog>
  );
}
