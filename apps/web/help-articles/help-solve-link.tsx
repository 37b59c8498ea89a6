import { useLocale } from "use-intl";
import { ExternalLinkIcon } from "../icons";
import { EXTERNAL_LINK_ATTRS } from "../lib/paths";
import { useTranslations } from "../messages";
import { noticeActionLook } from "../ui";
import { helpPathForMessage } from "./help-path-for-message";

/** Leads from the text of an error to its remedy, if the help has one. */
export function HelpSolveLink({ messageKey }: { messageKey: string }) {
  const t = useTranslations("help");
  const path = helpPathForMessage(useLocale(), messageKey);
  return (
    path && (
      <a href={path} title={t("opensInNewTab")} {...EXTERNAL_LINK_ATTRS} {...noticeActionLook}>
        {t("solveLink")}
        <ExternalLinkIcon size={14} />
      </a>
    )
  );
}
