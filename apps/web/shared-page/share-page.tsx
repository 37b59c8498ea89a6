import { useLocale } from "use-intl";
import { BrandLogo } from "../brand";
import { LocaleSwitcher } from "../languages/locale-switcher";
import { useIsPhone } from "../lib/viewport";
import { useTranslations } from "../messages";
import { AppLink } from "../navigation/app-link";
import { switchLocale } from "../navigation/switch-locale";
import { useLocationSnapshot } from "../navigation/use-location";
import { ThemeToggle } from "../ui";
import { ShareMessage } from "./gates/share-message";
import { normalizeShareId, readShareToken } from "./share-link";
import { SharedMeetingContent } from "./shared-meeting-content";
import { useSignedIn } from "./use-signed-in";

/** What somebody sees who was sent a link to a meeting; to read, and for nothing else. */
export function SharePage({ shareId: named }: { shareId: string }) {
  const t = useTranslations("common.sharing");
  const shareId = normalizeShareId(named) ?? named;
  const token = readShareToken(useLocationSnapshot().hash);
  return (
    <div className="group/page grid h-dvh grid-cols-[minmax(0,1fr)] grid-rows-[auto_minmax(0,1fr)]">
      <ShareHeader />
      <main className="row-start-2 flex min-h-0 flex-col overflow-y-auto">
        {token ? (
          <SharedMeetingContent key={`${shareId} ${token}`} token={token} shareId={shareId} />
        ) : (
          <ShareMessage title={t("unavailable")} description={t("unavailableHelp")} />
        )}
      </main>
    </div>
  );
}

function ShareHeader() {
  const t = useTranslations("common");
  const locale = useLocale();
  const isPhone = useIsPhone();
  const isSignedIn = useSignedIn();
  const logo = (label?: string) => (
    <BrandLogo variant={isPhone ? "mark" : "lockup"} label={label} className="h-7" />
  );
  return (
    <header className="flex group-has-[[data-listening]]/page:hidden h-14 items-center gap-2 pr-4 pl-5 max-sm:pr-1 max-sm:pl-4">
      {isSignedIn ? (
        <AppLink
          href={`/${locale}/meetings`}
          aria-label={t("sharing.home")}
          title={t("sharing.home")}
          className="rounded-control"
        >
          {logo()}
        </AppLink>
      ) : (
        logo(t("app.name"))
      )}
      <span className="mr-1.5 ml-auto text-ink-600 text-xs">{t("sharing.readOnly")}</span>
      <ThemeToggle />
      <LocaleSwitcher locale={locale} onChange={switchLocale} />
    </header>
  );
}
