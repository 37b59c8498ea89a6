import { useState } from "react";
import { ShareUpIcon } from "../icons";
import { useTranslations } from "../messages";
import { Button } from "../ui";
import { NotHereYetDialog } from "../ui/display/not-here-yet";

const LABELS = { sm: "max-sm:sr-only", md: "max-md:sr-only" };

interface ShareButtonProps {
  /** The narrowest windows that have room for its name */
  labelFrom: keyof typeof LABELS;
  /** Before its dialog opens */
  onOpen?: () => void;
}

/** Holds the place of sharing, in the head of a meeting. */
export function ShareButton({ labelFrom, onOpen }: ShareButtonProps) {
  const t = useTranslations("common.sharing");
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <Button
        type="button"
        variant="ghost"
        className="flex-none max-sm:min-h-touch"
        onClick={() => {
          onOpen?.();
          setOpen(true);
        }}
      >
        <ShareUpIcon size={18} />
        <span className={LABELS[labelFrom]}>{t("share")}</span>
      </Button>
      {isOpen && <NotHereYetDialog title={t("share")} onClose={() => setOpen(false)} />}
    </>
  );
}
