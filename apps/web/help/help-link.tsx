import type { ComponentProps, ReactNode } from "react";
import { ExternalLinkIcon } from "../icons";
import { EXTERNAL_LINK_ATTRS } from "../lib/paths";
import { useTranslations } from "../messages";
import { AppLink } from "../navigation/app-link";
import { MenuRowContent, menuRowLook } from "../ui";

interface HelpLinkProps extends ComponentProps<typeof AppLink> {
  lead?: ReactNode;
  /** Where it leads out of the window without an article's name to say so */
  isMarked?: boolean;
}

/** The page behind stays open: help is read in the system browser. */
export function HelpLink({ lead, isMarked = false, className, children, ...link }: HelpLinkProps) {
  const t = useTranslations("help");
  return (
    <AppLink {...EXTERNAL_LINK_ATTRS} {...menuRowLook({ className })} {...link}>
      <MenuRowContent lead={lead}>
        {children}
        <span className="sr-only"> — {t("opensInNewTab")}</span>
      </MenuRowContent>
      {isMarked && <ExternalLinkIcon size={14} className="flex-none text-ink-500" />}
    </AppLink>
  );
}
