import { useRef, useState } from "react";
import { AccountIcon, OrganizationIcon, SettingsIcon, SignOutIcon } from "../../icons";
import { LocaleSwitcher } from "../../languages/locale-switcher";
import type { AppLocale } from "../../lib/locales";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { getAppLocation, navigateTo } from "../../navigation/hash-router";
import type { WayOut } from "../../navigation/leaving/at-stake";
import { confirmNavigation } from "../../navigation/leaving/confirm-leaving";
import { useDesktopAuth } from "../../service/desktop-auth-provider";
import {
  AnchoredPopover,
  BottomSheet,
  IconButton,
  MenuRow,
  MenuSeparator,
  Notice,
  ThemeToggle,
} from "../../ui";
import { type AccountMenuRow, AccountMenuRowItem } from "./account-menu-row";
import { useSignOut } from "./use-sign-out";

interface Props {
  locale: AppLocale;
  onLocaleChange: (locale: AppLocale) => void;
  onOpenSettings: () => void;
  /** What the header has no room for on phones. */
  phoneRows: readonly AccountMenuRow[];
}

export function AccountMenu({ locale, onLocaleChange, onOpenSettings, phoneRows }: Props) {
  const t = useTranslations("settings");
  const button = useRef<HTMLButtonElement>(null);
  const [isOpen, setOpen] = useState(false);
  const isPhone = useIsPhone();
  const { state: session } = useDesktopAuth();
  const { isRunning, hasFailed, signOut, reset } = useSignOut(locale);
  const close = () => setOpen(false);

  const whenFree = (way: WayOut, action: () => void) => () => {
    if (confirmNavigation(action, way)) action();
  };

  const rows: AccountMenuRow[] = [
    { key: "settings", label: t("open"), icon: <SettingsIcon size={20} />, onSelect: onOpenSettings },
  ];
  if (session.status === "signed-in" && session.organizations.length > 1) {
    rows.unshift({
      key: "organization",
      label: t("account.switchOrganization"),
      icon: <OrganizationIcon size={20} />,
      note: session.orgName,
      onSelect: whenFree("organization", () => navigateTo(organizationSwitchPath(locale))),
    });
  }

  const content = (
    <>
      {rows.map((row) => (
        <AccountMenuRowItem key={row.key} row={row} onClose={close} />
      ))}
      {isPhone && <MenuSeparator />}
      {isPhone && phoneRows.map((row) => <AccountMenuRowItem key={row.key} row={row} onClose={close} />)}
      <MenuSeparator />
      <LocaleSwitcher
        variant="menu"
        locale={locale}
        onChange={(next) => {
          close();
          onLocaleChange(next);
        }}
      />
      <ThemeToggle variant="menu" />
      <MenuSeparator />
      <MenuRow
        danger
        lead={<SignOutIcon size={20} />}
        disabled={isRunning}
        onClick={whenFree("signOut", signOut)}
      >
        {t(isRunning ? "account.signingOut" : "account.signOut")}
      </MenuRow>
      {hasFailed && (
        <Notice tone="danger" announce="alert">
          {t("account.logoutFailed")}
        </Notice>
      )}
    </>
  );

  const title = t("account.title");
  return (
    <>
      <IconButton
        ref={button}
        label={title}
        size={isPhone ? "lg" : "md"}
        aria-haspopup="dialog"
        aria-expanded={isOpen}
        onClick={() => {
          reset();
          setOpen(!isOpen);
        }}
      >
        <AccountIcon size={isPhone ? 22 : 20} />
      </IconButton>
      {isOpen && isPhone && (
        <BottomSheet title={title} closeLabel={t("account.close")} onClose={close}>
          <div className="-mx-2.5 *:not-[hr]:min-h-touch">{content}</div>
        </BottomSheet>
      )}
      {isOpen && !isPhone && button.current && (
        <AnchoredPopover anchor={button.current} label={title} width={272} onClose={close}>
          {content}
        </AnchoredPopover>
      )}
    </>
  );
}

/** Afterwards the member goes on in the administration, if that is where they are, else with the meetings. */
function organizationSwitchPath(locale: AppLocale): string {
  const { pathname } = getAppLocation();
  const isAdministration = /^\/[^/]+\/(org-admin|redado-admin)(\/|$)/.test(pathname);
  const next = isAdministration ? pathname : `/${locale}/meetings`;
  return `/${locale}/select-organization?switch=1&next=${encodeURIComponent(next)}`;
}
