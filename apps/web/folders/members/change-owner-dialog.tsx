import {
  getProject,
  listProjectCandidates,
  type ProjectCandidate,
  type ProjectDetail,
  setProjectOwner,
} from "@rurove/api-client/resources/projects";
import { listMinutesTemplates } from "@rurove/api-client/resources/templates";
import { useState } from "react";
import { useTranslations } from "../../messages";
import { carryOut } from "../../saving/carry-out";
import { changed } from "../../service/changed";
import { changeErrorCode, refusalOf } from "../../service/refusal";
import { getApiClient } from "../../service/registry";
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
  const client = getApiClient();
  const [chosen, setChosen] = useState(initial);
  const [isBusy, setBusy] = useState(false);
  const [error, setError] = useState<string | null>(null);

  const groups = [
    [t("inFolder"), members.filter(({ is_owner }) => !is_owner)],
    [t("inOrg"), candidates],
  ] as const;
  const person = groups.flatMap(([, people]) => people).find(({ user_id }) => user_id === chosen);

  const submit = async () => {
    setBusy(true);
    setError(null);
    try {
      const outcome = await carryOut({
        send: () => setProjectOwner(client, id, chosen),
        read: () => getProject(client, id),
        isDone: (now) => now.members.some(({ user_id, is_owner }) => is_owner && user_id === chosen),
      });
      if (outcome.kind === "outdated") throw outcome.error;
      // What this member may do here is told with both.
      changed(getProject, id);
      changed(listMinutesTemplates);
      onClose();
    } catch (refused) {
      // He has left, or was suspended.
      const isGone = refusalOf(refused).key?.endsWith(".not_active") ?? false;
      setError(
        isGone
          ? t("refusals.not_active", { name: person?.display_name ?? "" })
          : t("error", { code: changeErrorCode(refused) }),
      );
      setBusy(false);
      // Whoever can't be chosen any more goes from the list.
      if (isGone) setChosen("");
      folderUnsure(id);
      changed(listProjectCandidates, id);
    }
  };
  return (
    <FormDialog
      title={t("title", { name })}
      submitLabel={t("confirm")}
      busyLabel={t("working")}
      busy={isBusy}
      canSubmit={person !== undefined}
      error={error}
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
