import type { ProjectCandidate } from "@rurove/api-client/resources/projects";
import { useState } from "react";
import { useTranslations } from "../../messages";
import { BottomSheet, DialogActions, MenuRow, SearchField } from "../../ui";
import { findPeople } from "./find-people";
import type { FolderMembersChange } from "./use-folder-members";

interface AddMemberSheetProps {
  change: FolderMembersChange;
  onClose: () => void;
  returnFocus: HTMLElement | null;
}

/** The same function each time, so that it happens once. */
const focus = (element: HTMLElement | null) => element?.focus();

/** Finds a colleague, then asks whether it is the one. */
export function AddMemberSheet({ change, onClose, returnFocus }: AddMemberSheetProps) {
  const t = useTranslations("common.projects");
  const sessions = useTranslations("common.sessions");
  const [typed, setTyped] = useState("");
  const [picked, setPicked] = useState<ProjectCandidate | null>(null);
  const people = findPeople(change.candidates, typed);
  const failure = change.failure ?? change.candidatesFailure;
  return (
    <BottomSheet
      tall
      title={t("addMember")}
      closeLabel={sessions("closeDialog")}
      busy={change.isBusy}
      onClose={onClose}
      returnFocus={returnFocus}
      footer={
        picked && (
          <DialogActions
            fill
            cancelLabel={t("cancel")}
            onCancel={() => setPicked(null)}
            confirmLabel={t("addMemberSubmit")}
            onConfirm={async () => (await change.add(picked)) && onClose()}
            busy={change.isBusy}
          />
        )
      }
    >
      {picked ? (
        <div
          // biome-ignore lint/a11y/noNoninteractiveTabindex: the pressed row has gone, and this is read in its place
          tabIndex={0}
          ref={focus}
          className="rounded-card bg-brand-soft px-4 py-3"
        >
          <p className="wrap-anywhere font-medium">{picked.display_name}</p>
          <p className="mono wrap-anywhere text-ink-600 text-xs">{picked.email}</p>
        </div>
      ) : (
        <>
          <SearchField
            ref={focus}
            data-autofocus
            label={t("addMember")}
            placeholder={t("addMemberPlaceholder")}
            value={typed}
            onChange={(event) => setTyped(event.target.value)}
          />
          <div className="-mx-2 mt-2">
            {people.map((person) => (
              <MenuRow
                key={person.user_id}
                hint={person.email}
                className="min-h-touch"
                onClick={() => setPicked(person)}
              >
                {person.display_name}
              </MenuRow>
            ))}
          </div>
          {typed.trim() !== "" && people.length === 0 && !change.candidatesFailure && (
            <p role="status" className="phrase py-3 text-ink-600">
              {t("addMemberNoResult")}
            </p>
          )}
        </>
      )}
      <p className="phrase mt-3 text-ink-600 text-xs">{t("addMemberNote")}</p>
      {failure && (
        <p role="alert" className="phrase mt-3 text-danger-600">
          {failure}
        </p>
      )}
    </BottomSheet>
  );
}
