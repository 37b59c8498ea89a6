import { LOCALE_COOKIE } from "@rurove/desktop-contract/paths";
import { SUPPORT_MAILTO } from "@rurove/desktop-contract/support";
import { useState } from "react";
import { BrandLogo } from "../../brand";
import { FeedbackLauncher } from "../../feedback/feedback-launcher";
import { HelpMenu } from "../../help/help-menu";
import { type AppLocale, localeOfPath } from "../../lib/locales";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { AppLink } from "../../navigation/app-link";
import { guardAgain, reasonToStay } from "../../navigation/leaving/at-stake";
import { confirmNavigation } from "../../navigation/leaving/confirm-leaving";
import { usePhoneFrame } from "../../navigation/route-context";
import { goOnInLocale } from "../../navigation/switch-locale";
import { useAppPathname } from "../../navigation/use-location";
import { SearchDialogHost } from "../../search/search-dialog-host";
import { PersonalSettingsDialog } from "../../settings/settings-dialog";
import { ErrorBoundary, iconButtonLook } from "../../ui";
import { AccountMenu } from "../account/account-menu";
import { useAccountProfile } from "../account/use-account-profile";
import { guardedLink } from "../navigation/guarded-link";
import { administrationLinks } from "./administration-links";
import { HeaderBackButton } from "./header-back-button";
import { SearchButton } from "./search-button";
import { usePhoneRows } from "./use-phone-rows";
import { useSearchDialog } from "./use-search-dialog";
import { useSettingsDialog } from "./use-settings-dialog";

export function AppHeader() {
  const t = useTranslations("settings");
  const common = useTranslations("common.app");
  const pathname = useAppPathname();
  const locale = localeOfPath(pathname);
  const isPhone = useIsPhone();
  const phoneFrame = usePhoneFrame();
  const profile = useAccountProfile();
  const settings = useSettingsDialog();
  const search = useSearchDialog(settings.dialogProps.open);
  const [feedback, setFeedback] = useState({ isAvailable: false, openRequest: 0 });
  const administration = administrationLinks(profile, locale);
  const phoneRows = usePhoneRows({
    locale,
    administration,
    onUsage: () => settings.openSettings("quota"),
    onFeedback: feedback.isAvailable
      ? () => setFeedback(({ openRequest }) => ({ isAvailable: true, openRequest: openRequest + 1 }))
      : null,
  });

  function changeLocale(next: AppLocale): void {
    if (next === locale) return;
    const change = () => {
      // biome-ignore lint/suspicious/noDocumentCookie: plain values, written before the page moves on
      document.cookie = `${LOCALE_COOKIE.name}=${next}; Path=/; Max-Age=${LOCALE_COOKIE.lifetimeSeconds}; SameSite=Lax`;
      goOnInLocale(next);
      // The page is still the same one: what is at stake on it stays guarded.
      guardAgain();
    };
    // What is typed stays where it is.
    if (reasonToStay() === "unsaved" || confirmNavigation(change, next)) change();
  }

  return (
    <header className="flex h-header flex-none select-none items-center gap-1 max-sm:pr-1.5 sm:pr-4">
      {isPhone && phoneFrame === "back" ? (
        <HeaderBackButton locale={locale} />
      ) : (
        <AppLink
          href={`/${locale}/meetings`}
          aria-label={common("name")}
          className="flex items-center pl-4 sm:w-nav sm:pl-5"
        >
          <BrandLogo variant={isPhone ? "mark" : "lockup"} className={isPhone ? "h-[30px]" : "h-[27px]"} />
        </AppLink>
      )}
      {isPhone && <span className="flex-1" />}
      <SearchButton ref={search.searchButton} onOpen={search.open} />
      {!isPhone && (
        <>
          <span className="flex-1" />
          {administration.map(({ key, href, label, icon: Icon }) => (
            <AppLink
              key={key}
              href={href}
              {...iconButtonLook({ label: t(label) })}
              onClick={guardedLink(href)}
            >
              <Icon size={20} />
            </AppLink>
          ))}
        </>
      )}
      <FeedbackLauncher
        openRequest={feedback.openRequest}
        onAvailability={(isAvailable) => setFeedback((current) => ({ ...current, isAvailable }))}
        className="max-sm:hidden"
      />
      {!isPhone && <HelpMenu locale={locale} supportHref={SUPPORT_MAILTO} />}
      <AccountMenu
        locale={locale}
        onLocaleChange={changeLocale}
        onOpenSettings={() => settings.openSettings()}
        phoneRows={phoneRows}
      />
      <ErrorBoundary>
        <PersonalSettingsDialog {...settings.dialogProps} />
        <SearchDialogHost
          {...search.dialogProps}
          back={{ pathname, blocked: settings.dialogProps.open, reopen: search.reopen }}
        />
      </ErrorBoundary>
    </header>
  );
}
