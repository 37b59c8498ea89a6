import { useRef, useState } from "react";
import { HelpIcon } from "../icons";
import { loadedLater } from "../lib/loaded-later";
import type { AppLocale } from "../lib/locales";
import { useTranslations } from "../messages";
import { IconButton } from "../ui";

const HelpPanel = loadedLater(() => import("./help-panel"));

interface HelpMenuProps {
  locale: AppLocale;
  supportHref: string;
}

export function HelpMenu({ locale, supportHref }: HelpMenuProps) {
  const t = useTranslations("help");
  const button = useRef<HTMLButtonElement>(null);
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <IconButton
        ref={button}
        label={t("headerLabel")}
        aria-haspopup="dialog"
        aria-expanded={isOpen}
        onClick={() => setOpen(!isOpen)}
      >
        <HelpIcon size={20} />
      </IconButton>
      {isOpen && (
        <HelpPanel
          locale={locale}
          supportHref={supportHref}
          trigger={button}
          onClose={() => setOpen(false)}
        />
      )}
    </>
  );
}
