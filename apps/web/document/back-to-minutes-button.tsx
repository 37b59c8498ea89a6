import { useEffect, useRef } from "react";
import { DocumentIcon } from "../icons";
import { useTranslations } from "../messages";
import { Button } from "../ui";

/** Floats over the transcript for whoever came from the minutes. */
export function BackToMinutesButton({ onBack }: { onBack: () => void }) {
  const t = useTranslations("common.review.phone");
  const button = useRef<HTMLButtonElement>(null);
  // What was pressed in the minutes is out of sight now, and the keyboard with it.
  useEffect(() => button.current?.focus({ preventScroll: true }), []);
  return (
    <Button
      ref={button}
      type="button"
      size="lg"
      className="border-transparent! bg-overlay! text-white! absolute bottom-3 left-1/2 z-10 -translate-x-1/2 shadow-pop"
      onClick={onBack}
    >
      <DocumentIcon />
      {t("backToMinutes")}
    </Button>
  );
}
