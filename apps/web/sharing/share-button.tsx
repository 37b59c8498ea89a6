import { useState } from "react";
import { ShareUpIcon } from "../icons";
import { useTranslations } from "../messages";
import { Button } from "../ui";
import { ShareDialog, type SharedMeeting } from "./share-dialog";

const LABELS = { sm: "max-sm:sr-only", md: "max-md:sr-only" };

interface ShareButtonProps extends SharedMeeting {
  /** The narrowest windows that have room for its name */
  labelFrom: keyof typeof LABELS;
  /** Before its dialog opens */
  onOpen?: () => void;
}

/** In the head of a meeting. */
export function ShareButton({ labelFrom, onOpen, ...meeting }: ShareButtonProps) {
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
      {isOpen && <ShareDialog {...meeting} onClose={() => setOpen(false)} />}
    </>
  );
}
