import { MEETING_TITLE_MAX_LENGTH } from "@rurove/api-client/resources/sessions";
import { type ReactNode, useState } from "react";
import { FormDialog, FormField, TextInput } from "../../ui";

interface TitleDialogProps {
  heading: string;
  label: string;
  submitLabel: string;
  /** The meeting's title now */
  title: string;
  error: ReactNode;
  /** Says whether the title was taken; otherwise the dialog stays, with what was typed. */
  onSave: (title: string) => Promise<boolean>;
  onClose: () => void;
  returnFocus?: HTMLElement | null;
}

/** Asks for another title, where the heading itself can't be edited. */
export function TitleDialog({ heading, label, title, onSave, onClose, ...dialog }: TitleDialogProps) {
  const [draft, setDraft] = useState(title);
  const [isBusy, setBusy] = useState(false);
  const text = draft.trim();
  const save = async () => {
    setBusy(true);
    const isTaken = await onSave(text);
    setBusy(false);
    if (isTaken) onClose();
  };
  return (
    <FormDialog
      {...dialog}
      title={heading}
      sheetOnPhone={false}
      busy={isBusy}
      canSubmit={text !== ""}
      onSubmit={save}
      onClose={onClose}
    >
      <FormField label={label}>
        <TextInput
          data-autofocus
          dir="auto"
          value={draft}
          maxLength={MEETING_TITLE_MAX_LENGTH}
          disabled={isBusy}
          onFocus={({ target }) => target.select()}
          onChange={({ target }) => setDraft(target.value)}
        />
      </FormField>
    </FormDialog>
  );
}
