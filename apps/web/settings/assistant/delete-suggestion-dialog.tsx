import {
  deleteAssistantSuggestion,
  listAssistantSuggestions,
} from "@rurove/api-client/resources/assistant-suggestions";
import { useState } from "react";
import { useTranslations } from "../../messages";
import { repeatUnanswered } from "../../saving/repeat-unanswered";
import { changed, changedTo } from "../../service/changed";
import { refusalOf } from "../../service/refusal";
import { getApiClient } from "../../service/registry";
import { ConfirmDialog } from "../../ui";
import { useAtStake } from "../at-stake";
import type { OwnSuggestion } from "./begin-suggestion";
import { changeSuggestions } from "./create-suggestion-order";

interface DeleteSuggestionDialogProps {
  suggestion: OwnSuggestion;
  onClose: () => void;
}

export function DeleteSuggestionDialog({ suggestion, onClose }: DeleteSuggestionDialogProps) {
  const t = useTranslations("settings.assistant");
  const [state, setState] = useState<"asking" | "busy" | "failed">("asking");
  useAtStake(state === "busy" ? "busy" : null);
  const remove = async () => {
    setState("busy");
    try {
      const { id } = suggestion;
      const all = await changeSuggestions(() =>
        repeatUnanswered(() => deleteAssistantSuggestion(getApiClient(), id as string)),
      );
      changedTo(all, listAssistantSuggestions);
    } catch (error) {
      if (refusalOf(error).kind !== "notFound") return setState("failed");
      changed(listAssistantSuggestions);
    }
    onClose();
  };
  return (
    <ConfirmDialog
      title={t("deleteTitle", { name: suggestion.label })}
      confirmLabel={t("deleteYes")}
      busy={state === "busy"}
      error={state === "failed" && t("deleteFailed")}
      onConfirm={remove}
      onClose={onClose}
    >
      {t("deleteBody")}
    </ConfirmDialog>
  );
}
