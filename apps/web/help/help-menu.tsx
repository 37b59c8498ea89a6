import type { RefObject } from "react";
import { HelpIcon } from "../icons";
import type { AppLocale } from "../lib/locales";
import { useTranslations } from "../messages";
import { IconButton } from "../ui";
import { HelpPanel } from "./help-panel";

interface HelpMenuProps {
  locale: AppLocale;
  supportHref: string;
  open: boolean;
  onOpenChange: (open: boolean) => void;
  /** Gets the focus back when the search has taken the menu's place. */
  triggerRef: RefObject<HTMLButtonElement | null>;
}

export function HelpMenu({ locale, supportHref, open, onOpenChange, triggerRef }: HelpMenuProps) {
  const t = useTranslations("help");
  return (
    <>
      <IconButton
        ref={triggerRef}
        label={t("headerLabel")}
        aria-haspopup="dialog"
        aria-expanded={open}
        onClick={() => onOpenChange(!open)}
      >
        <HelpIcon size={20} />
      </IconButton>
      {open && (
        <HelpPanel
          locale={locale}
          supportHref={supportHref}
          trigger={triggerRef}
          onClose={() => onOpenChange(false)}
        />
      )}
    </>
  );
}
