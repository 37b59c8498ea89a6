import { useEffect, useState } from "react";
import { CopyIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { Button } from "../../ui";

const SAID_FOR_MS = 2000;

/** Says in its own place how it went. */
export function CopyAnswerButton({ text, isDraft }: { text: string; isDraft: boolean }) {
  const t = useTranslations("common.assistant");
  const [result, setResult] = useState<{ label: "copied" | "copyFailed" } | null>(null);
  useEffect(() => {
    if (!result) return;
    const timer = setTimeout(() => setResult(null), SAID_FOR_MS);
    return () => clearTimeout(timer);
  }, [result]);
  const copy = () =>
    navigator.clipboard.writeText(text).then(
      () => setResult({ label: "copied" }),
      () => setResult({ label: "copyFailed" }),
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
      <span aria-live="polite">{t(result?.label ?? (isDraft ? "copyDraft" : "copy"))}</span>
    </Button>
  );
}
