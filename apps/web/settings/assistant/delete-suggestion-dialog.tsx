import {
  deleteAssistantSuggestion,
  listAssistantSuggestions,
} from "@rurove/api-client/resources/assistant-suggestions";
import { useTranslations } from "../../messages";
import { repeatUnanswered } from "../../saving/repeat-unanswered";
import { useLeftChange } from "../../saving/use-left-change";
import { changed, changedTo } from "../../service/changed";
import { refusalOf } from "../../service/refusal";
import { getApiClient } from "../../service/registry";
import { ConfirmDialog } from "../../ui";
import type { OwnSuggestion } from "./begin-suggestion";
import { changeSuggestions } from "./create-suggestion-order";

interface DeleteSuggestionDialogProps {
  suggestion: OwnSuggestion;
  onClose: () => void;
}

export function DeleteSuggestionDialog({ suggestion, onClose }: DeleteSuggestionDialogProps) {
  const t = useTranslations("settings.assistant");
  const settings = useTranslations("settings");
  const { id, label: name } = suggestion;
  const client = getApiClient();
  const deletion = useLeftChange(
    async () => {
      try {
        const all = await changeSuggestions(() =>
          repeatUnanswered(() => deleteAssistantSuggestion(client, id as string)),
        );
        changedTo(all, listAssistantSuggestions);
      } catch (error) {
        if (refusalOf(error).kind !== "notFound") throw error;
        changed(listAssistantSuggestions);
      }
    },
    {
      saved: settings("templateScreens.deleted", { name }),
      failed: settings("navigation.notDeleted", { name }),
    },
  );
  const remove = async () => {
    if (await deletion.run()) onClose();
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
