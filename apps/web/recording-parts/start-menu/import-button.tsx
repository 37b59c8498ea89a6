import { useRef } from "react";
import { ChevronDownIcon, UploadIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { Button, useTooltip } from "../../ui";
import { ImportMenu, importChoicesOf } from "./import-menu";
import type { StartOptions } from "./use-start-options";

interface ImportButtonProps {
  startOptions: StartOptions;
  /** The id of the note that says why nothing can be started now */
  blockedBy: string | undefined;
  /** The page that takes what is imported */
  hrefOf: (source: string) => string;
  isOpen: boolean;
  onOpenChange: (isOpen: boolean) => void;
  className: string;
}

/** What can be imported, in a menu; the way to ask again when that could not be read. */
export function ImportButton({
  startOptions,
  blockedBy,
  hrefOf,
  isOpen,
  onOpenChange,
  className,
}: ImportButtonProps) {
  const t = useTranslations("common.sessions");
  const { options, hasFailed, reload } = startOptions;
  const button = useRef<HTMLButtonElement>(null);
  const choices = options && importChoicesOf(options);
  const tip = useTooltip(t("importMenuHint"), { disabled: blockedBy !== undefined || !choices || isOpen });
  if (choices?.length === 0) return null;

  return (
    <>
      <Button
        ref={button}
        type="button"
        size="lg"
        className={className}
        data-help-anchor="sessions/start:2"
        disabled={blockedBy !== undefined || !choices}
        aria-busy={!choices && !hasFailed}
        aria-haspopup={choices ? "menu" : undefined}
        aria-expanded={choices ? isOpen : undefined}
        aria-describedby={blockedBy ?? tip.describedBy}
        onClick={() => onOpenChange(!isOpen)}
        onKeyDown={(event) => {
          if (event.key !== "ArrowDown") return;
          event.preventDefault();
          onOpenChange(true);
        }}
        {...tip.trigger}
      >
        <UploadIcon size={18} />
        {t("importMenu")}
        <ChevronDownIcon size={14} />
      </Button>
      {tip.bubble}
      {hasFailed && !choices && (
        <button type="button" className="px-2 text-link" onClick={reload}>
          {t("importReload")}
        </button>
      )}
      {isOpen && choices && button.current && (
        <ImportMenu
          anchor={button.current}
          choices={choices}
          hrefOf={hrefOf}
          onClose={() => onOpenChange(false)}
        />
      )}
    </>
  );
}
