import { CopyIcon } from "../../icons";
import { useBriefly } from "../../lib/use-briefly";
import { useTranslations } from "../../messages";
import { Button } from "../../ui";

/** Says in its own place how it went. */
export function CopyAnswerButton({ text, isDraft }: { text: string; isDraft: boolean }) {
  const t = useTranslations("common.assistant");
  const [result, show] = useBriefly<"copied" | "copyFailed">();
  const copy = () =>
    navigator.clipboard.writeText(text).then(
      () => show("copied"),
      () => show("copyFailed"),
    );
  return (
    <Button
      type="button"
      variant="ghost"
      size="sm"
      className="-mr-[9px] ml-auto max-sm:min-h-touch"
      onClick={() => void copy()}
    >
      <CopyIcon size={14} />
      <span aria-live="polite">{t(result ?? (isDraft ? "copyDraft" : "copy"))}</span>
    </Button>
  );
}
