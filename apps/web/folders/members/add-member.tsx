import type { ProjectCandidate } from "@rurove/api-client/resources/projects";
import { type FormEvent, useState } from "react";
import { PlusIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { Button, ComboBox } from "../../ui";
import { findPeople } from "./find-people";
import type { FolderMembersChange } from "./use-folder-members";

/** Finds a colleague by name or address, and adds whom one has chosen. */
export function AddMember({ change }: { change: FolderMembersChange }) {
  const t = useTranslations("common.projects");
  const [typed, setTyped] = useState("");
  const [picked, setPicked] = useState<ProjectCandidate | null>(null);
  const submit = async (event: FormEvent<HTMLFormElement>) => {
    event.preventDefault();
    const form = event.currentTarget;
    if (!picked || !(await change.add(picked))) return;
    // Whoever has typed the next name meanwhile goes on with that.
    setPicked((now) => (now === picked ? null : now));
    // The button has nobody to add any more; the next one is typed here.
    if (form.contains(document.activeElement)) form.querySelector("input")?.focus();
  };
  const people = findPeople(change.candidates, typed);
  return (
    <form onSubmit={submit} className="min-w-0 flex-1">
      <div className="flex flex-wrap items-end gap-2">
        <div className="w-104 max-w-full">
          <ComboBox
            search
            label={t("addMember")}
            placeholder={t("addMemberPlaceholder")}
            emptyText={t("addMemberNoResult")}
            filterLocally={false}
            value={picked?.user_id ?? null}
            inputValue={picked ? `${picked.display_name} · ${picked.email}` : typed}
            options={people.map(({ user_id, display_name, email }) => ({
              value: user_id,
              label: display_name,
              end: <span className="mono text-ink-600 text-xs">{email}</span>,
            }))}
            onInputValue={(text) => {
              // A key in the chosen name begins anew.
              setTyped(picked ? "" : text);
              setPicked(null);
            }}
            onChoose={({ value }) => {
              setPicked(people.find(({ user_id }) => user_id === value) ?? null);
              setTyped("");
            }}
          />
        </div>
        <Button variant="primary" className="min-h-control" disabled={!picked} busy={change.isBusy}>
          <PlusIcon />
          {t("addMemberSubmit")}
        </Button>
        {picked && (
          <Button
            type="button"
            className="min-h-control"
            disabled={change.isBusy}
            onClick={() => setPicked(null)}
          >
            {t("cancel")}
          </Button>
        )}
      </div>
      <p className="phrase mt-1.5 text-ink-600 text-xs">{t("addMemberNote")}</p>
    </form>
  );
}
