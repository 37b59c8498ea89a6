import { legalPageUrls } from "@rurove/desktop-contract/product-site";
import { type ReactNode, useState } from "react";
import { BrandLogo, VoiceLines } from "../brand";
import { LocaleSwitcher } from "../languages/locale-switcher";
import { useDesktopAuth } from "../service/desktop-auth-provider";
import { Notice } from "../ui";
import { ExternalLink } from "./external-link";
import { useSignInCopy } from "./sign-in-copy";
import { signInVoices } from "./sign-in-voices";

const MAKER = "Redado";
/** The lines pass behind the card, and never through the words above and below a small one. */
const BEHIND_CARD =
  "mask-[linear-gradient(90deg,#000_calc(50%-200px),transparent_calc(50%-150px),transparent_calc(50%+150px),#000_calc(50%+200px))]";

/** The full window around every sign-in screen. */
export function SignInFrame({ children }: { children: ReactNode }) {
  const { locale, setLocale } = useDesktopAuth();
  const { app, legal, desktop } = useSignInCopy();
  const [linkFailed, setLinkFailed] = useState(false);
  const { terms, privacy } = legalPageUrls(locale);
  const onOpened = (opened: boolean) => setLinkFailed(!opened);

  return (
    <div className="relative grid min-h-dvh grid-rows-[auto_1fr_auto] overflow-hidden">
      <VoiceLines
        lines={signInVoices}
        width={1480}
        height={440}
        step={740 / 13}
        className={`-translate-x-1/2 absolute top-1/2 left-1/2 max-w-none translate-y-[calc(-50%+36px)] ${BEHIND_CARD}`}
      />
      <header className="z-1 flex min-h-16 justify-end px-4 py-3">
        {setLocale && (
          <LocaleSwitcher locale={locale} onChange={(next) => next !== locale && setLocale(next)} />
        )}
      </header>
      <main className="z-1 flex flex-col items-center justify-center">
        <BrandLogo label={app("name")} className="h-[42px]" />
        <p className="mt-2.5 mb-6 text-ink-600 tracking-[.08em]">{app("tagline")}</p>
        <section className="w-[400px] max-w-[calc(100vw-32px)] rounded-card bg-surface px-7 pt-6 pb-7 shadow-pop">
          {children}
        </section>
        <ul aria-label={legal("label")} className="mt-4.5 flex gap-5 text-ink-600 text-xs leading-5.5">
          {[
            { href: terms, label: legal("terms") },
            { href: privacy, label: legal("privacy") },
          ].map(({ href, label }) => (
            <li key={href}>
              <ExternalLink href={href} onOpened={onOpened} className="underline-offset-3 hover:underline">
                {label}
              </ExternalLink>
            </li>
          ))}
        </ul>
        {linkFailed && (
          <div className="mt-3">
            <Notice tone="danger" announce="alert">
              {desktop("openAdminFailed")}
            </Notice>
          </div>
        )}
      </main>
      <footer className="z-1 p-4 text-center font-semibold text-ink-500 tracking-[.02em]">{MAKER}</footer>
    </div>
  );
}
