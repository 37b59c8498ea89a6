import type { Ref } from "react";
import { HelpIcon } from "../icons";
import type { AppLocale } from "../lib/locales";
import { useTranslations } from "../messages";
import { navigateTo } from "../navigation/hash-router";
import { IconButton } from "../ui";

interface Props {
  locale: AppLocale;
  pathname: string;
  supportChannel: { kind: "email"; href: string };
  open: boolean;
  onOpenChange: (open: boolean) => void;
  /** Gets the focus back when the search has taken the menu's place. */
  triggerRef: Ref<HTMLButtonElement>;
}

/** Until the menu is built, the button opens the help centre. */
export function HelpMenu({ locale, triggerRef }: Props) {
  const t = useTranslations("help.menu");
  return (
    <IconButton ref={triggerRef} label={t("center")} onClick={() => navigateTo(`/${locale}/help`)}>
      <HelpIcon size={20} />
    </IconButton>
  );
}
