import { useTranslations } from "../../messages";
import { CopyButton } from "../../ui";

export function CopyAnswerButton({ text, isDraft }: { text: string; isDraft: boolean }) {
  const t = useTranslations("common.assistant");
  return (
    <CopyButton
      text={text}
      labels={{ copy: t(isDraft ? "copyDraft" : "copy"), copied: t("copied"), copyFailed: t("copyFailed") }}
      variant="ghost"
      size="sm"
      className="-mr-[9px] ml-auto max-sm:min-h-touch"
    />
  );
}
