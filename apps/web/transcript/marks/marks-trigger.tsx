import type { Ref } from "react";
import { FlagIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { IconButton, KeyboardTooltip } from "../../ui";

interface MarksTriggerProps {
  open: boolean;
  onToggle: () => void;
  /** The id of the popup */
  controls?: string;
  buttonRef?: Ref<HTMLButtonElement>;
  /** It opens a sheet, as on phones. */
  popup?: boolean;
}

/** Opens the list of what was marked. */
export function MarksTrigger({ open, onToggle, controls, buttonRef, popup = false }: MarksTriggerProps) {
  const t = useTranslations("common.transcriptMarks");
  return (
    <KeyboardTooltip label={open ? null : t("list")}>
      <IconButton
        ref={buttonRef}
        label={t("list")}
        title={undefined}
        {...(popup ? { "aria-haspopup": "dialog" } : { "aria-expanded": open, "aria-controls": controls })}
        className="max-sm:size-touch"
        onClick={onToggle}
      >
        <FlagIcon size={18} />
      </IconButton>
    </KeyboardTooltip>
  );
}
