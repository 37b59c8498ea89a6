import type { ReactNode } from "react";
import { BrandLogo } from "../../../brand";
import { appLocales } from "../../../lib/locales";
import type { HelpContext } from "./help-context";

interface HelpPageProps {
  help: HelpContext;
  title: string;
  /** Below the help's start page; the same in every language */
  path: string;
  children: ReactNode;
}

/** The frame of every page of the help. */
export function HelpPage({ help: { locale, t }, title, path, children }: HelpPageProps) {
  return (
    <html lang={locale}>
      <head>
        <meta charSet="utf-8" />
        <meta name="viewport" content="width=device-width" />
        <title>{path ? `${title} — ${t("help.article.helpCenter")}` : title}</title>
        <link rel="stylesheet" href="/help.css" />
      </head>
      <body>
        <header>
          <a href={`/${locale}/help`} className="home">
            <BrandLogo label="RUROVE" />
            {t("help.article.helpCenter")}
          </a>
          <nav>
            {appLocales.map((other) => (
              <a
                key={other}
                href={`/${other}/help${path}`}
                lang={other}
                aria-current={other === locale ? "true" : undefined}
              >
                {t(`settings.locale.${other}`)}
              </a>
            ))}
          </nav>
        </header>
        <main>{children}</main>
      </body>
    </html>
  );
}
