import type { ReactNode } from "react";
import { ChevronRightIcon, CopyIcon, DocumentIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { Badge, Modal } from "../../ui";

interface CreateTemplateChoiceProps {
  /** Why no file can be read now */
  blocked: string | null;
  returnFocus: HTMLElement | null;
  onFile: () => void;
  onTemplate: () => void;
  onClose: () => void;
}

/** What a new template is made from. */
export function CreateTemplateChoice({
  blocked,
  returnFocus,
  onFile,
  onTemplate,
  onClose,
}: CreateTemplateChoiceProps) {
  const t = useTranslations("settings.templateScreens");
  return (
    <Modal
      centered
      title={t("me.createCard")}
      closeLabel={t("close")}
      returnFocus={returnFocus}
      onClose={onClose}
    >
      <div className="flex flex-col gap-3">
        <p className="phrase text-ink-700">{t("me.chooseLead")}</p>
        <ChoiceCard
          icon={<DocumentIcon size={22} />}
          title={t("me.fromFile.title")}
          body={t("me.fromFile.body")}
          pills={[t("me.fromFile.formats"), t("me.fromFile.credit")]}
          blocked={blocked}
          onChoose={onFile}
        />
        <ChoiceCard
          icon={<CopyIcon size={22} />}
          title={t("me.fromTemplate.title")}
          body={t("me.fromTemplate.body")}
          pills={[t("me.fromTemplate.credit")]}
          onChoose={onTemplate}
        />
      </div>
    </Modal>
  );
}

interface ChoiceCardProps {
  icon: ReactNode;
  title: string;
  body: string;
  pills: readonly string[];
  blocked?: string | null;
  onChoose: () => void;
}

const ChoiceCard = ({ icon, title, body, pills, blocked, onChoose }: ChoiceCardProps) => (
  <button
    type="button"
    disabled={Boolean(blocked)}
    data-autofocus={blocked ? undefined : ""}
    onClick={onChoose}
    className="flex items-center gap-4 rounded-card border border-ink-200 px-4.5 py-4 text-left transition-colors enabled:hover:border-ink-300 enabled:hover:bg-ink-50"
  >
    <span className="self-start text-brand-600">{icon}</span>
    <span className="min-w-0 flex-1">
      <b className="block font-semibold">{title}</b>
      <span className="phrase block text-ink-600">{body}</span>
      <span className="mt-2 flex flex-wrap gap-1.5">
        {pills.map((pill) => (
          <Badge key={pill}>{pill}</Badge>
        ))}
      </span>
      {blocked && <span className="phrase mt-2 block text-warn-700 text-xs">{blocked}</span>}
    </span>
    <ChevronRightIcon className="text-ink-500 max-sm:hidden" />
  </button>
);
