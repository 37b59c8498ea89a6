import { HistoryIcon, PlusIcon } from "../icons";
import { useTranslations } from "../messages";
import { IconButton } from "../ui";
import type { AssistantController } from "./use-assistant";

/** Another chat: a new one, or one of before. They stand in the panel's head, or beside its tab. */
export function AssistantTools({ controller }: { controller: AssistantController }) {
  const t = useTranslations("common.assistant");
  const { isHistoryOpen, newChat, showHistory } = controller;
  return (
    <>
      <IconButton label={t("newChat")} className="max-sm:size-touch" onClick={newChat}>
        <PlusIcon size={18} />
      </IconButton>
      <IconButton
        label={t("history")}
        aria-expanded={isHistoryOpen}
        className="max-sm:size-touch"
        onClick={() => showHistory(!isHistoryOpen)}
      >
        <HistoryIcon size={18} />
      </IconButton>
    </>
  );
}
