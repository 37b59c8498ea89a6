import { useTranslations } from "../messages";
import { Button, CopyButton, Notice } from "../ui";

interface WordsToCopyProps {
  /** Why they can't be saved where they were typed */
  reason: string;
  words: string;
  onDiscard: () => void;
}

/** What somebody has typed, and no field takes any more: he copies it, or gives it up. */
export function WordsToCopy({ reason, words, onDiscard }: WordsToCopyProps) {
  const t = useTranslations("common.adminInteraction");
  const assistant = useTranslations("common.assistant");
  return (
    <Notice
      tone="warn"
      actions={
        <>
          <CopyButton
            text={words}
            labels={{
              copy: assistant("copy"),
              copied: assistant("copied"),
              copyFailed: assistant("copyFailed"),
            }}
            className="max-sm:min-h-touch"
          />
          <Button type="button" className="max-sm:min-h-touch" onClick={onDiscard}>
            {t("discardConfirm")}
          </Button>
        </>
      }
    >
      <p>{reason}</p>
      <p
        dir="auto"
        className="wrap-anywhere mt-1 max-h-40 select-text overflow-auto whitespace-pre-line text-ink-900"
      >
        {words}
      </p>
    </Notice>
  );
}
