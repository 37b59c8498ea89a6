import {
  deleteAssistantSuggestion,
  listAssistantSuggestions,
} from "@rurove/api-client/resources/assistant-suggestions";
import { useTranslations } from "../../messages";
import { deletionTexts } from "../../saving/change-texts";
import { useChange } from "../../saving/use-change";
import { changed, changedTo } from "../../service/changed";
import { ignoreGone } from "../../service/refusal";
import { ConfirmDialog } from "../../ui";
import type { OwnSuggestion } from "./begin-suggestion";
import { SUGGESTIONS } from "./create-suggestion-order";

interface DeleteSuggestionDialogProps {
  suggestion: OwnSuggestion;
  onClose: () => void;
}

export function DeleteSuggestionDialog({ suggestion, onClose }: DeleteSuggestionDialogProps) {
  const t = useTranslations("settings.assistant");
  const { id, label: name } = suggestion;
  const deletion = useChange();
  const remove = async () => {
    const done = await deletion.run({
      of: SUGGESTIONS,
      texts: deletionTexts(name),
      send: (client) => deleteAssistantSuggestion(client, id as string).catch(ignoreGone),
      ifLost: "again",
      // Deleted elsewhere, nobody has said what is left.
      onDone: (all) => (all ? changedTo(all, listAssistantSuggestions) : changed(listAssistantSuggestions)),
    });
    if (done) onClose();
  };
  return (
    <ConfirmDialog
      title={t("deleteTitle", { name })}
      confirmLabel={t("deleteYes")}
      busy={deletion.isBusy}
      canLeave
      error={deletion.error !== null && t("deleteFailed")}
      onConfirm={remove}
      onClose={onClose}
    >
      {t("deleteBody")}
    </ConfirmDialog>
  );
}
