import { SUPPORT_MAILTO } from "@rurove/desktop-contract/support";
import { ChatIcon, HelpIcon, SendIcon, UsageIcon } from "../../icons";
import type { AppLocale } from "../../lib/locales";
import { EXTERNAL_LINK_ATTRS } from "../../lib/paths";
import { useTranslations } from "../../messages";
import { QuotaLine } from "../../minutes/quota/quota-line";
import type { AccountMenuRow } from "../account/account-menu-row";
import { guardedLink } from "../navigation/guarded-link";
import type { administrationLinks } from "./administration-links";

interface Options {
  locale: AppLocale;
  administration: ReturnType<typeof administrationLinks>;
  onUsage: () => void;
  /** Null where the organisation takes none. */
  onFeedback: (() => void) | null;
}

/** What stands in the header of wide windows, as rows of the account menu. */
export function usePhoneRows({ locale, administration, onUsage, onFeedback }: Options): AccountMenuRow[] {
  const t = useTranslations("settings");
  const help = useTranslations("help");
  const feedback = useTranslations("common.feedback");

  const rows: AccountMenuRow[] = [
    {
      key: "usage",
      label: t("personalLabels.quota"),
      icon: <UsageIcon size={20} />,
      note: <QuotaLine />,
      onSelect: onUsage,
    },
    {
      key: "help",
      label: help("menu.center"),
      icon: <HelpIcon size={20} />,
      href: `/${locale}/help`,
      newTab: { ...EXTERNAL_LINK_ATTRS, hint: help("opensInNewTab") },
    },
    { key: "support", label: help("menu.support"), icon: <SendIcon size={20} />, href: SUPPORT_MAILTO },
  ];
  if (onFeedback)
    rows.push({
      key: "feedback",
      label: feedback("button"),
      icon: <ChatIcon size={20} />,
      onSelect: onFeedback,
    });
  for (const { key, href, label, icon: Icon } of [...administration].reverse())
    rows.push({ key, label: t(label), icon: <Icon size={20} />, href, onNavigate: guardedLink(href) });
  return rows;
}
