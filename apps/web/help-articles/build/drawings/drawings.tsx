import { readFileSync } from "node:fs";
import { createRequire } from "node:module";
import { join } from "node:path";
import type { ReactNode } from "react";
import { renderToStaticMarkup } from "react-dom/server";
import type { AppLocale } from "../../../lib/locales";
import { pageTexts } from "../page-texts";
import { readStyle } from "../pages/read-style";

type Texts = ReturnType<typeof pageTexts>;

/** Settings of Windows, with everything turned on that the microphone needs. */
const WindowsMicrophone = ({ t, last }: { t: Texts; last: ReactNode }) => (
  <main className="settings">
    <h1>{t("help.pictures.windowsMicrophone.title")}</h1>
    <Setting t={t} name="access" />
    <Setting t={t} name="apps" />
    {last}
  </main>
);

const Setting = ({ t, name }: { t: Texts; name: "access" | "apps" | "desktopApps" }) => (
  <SwitchedOn t={t}>
    {t(`help.pictures.windowsMicrophone.${name}`)}
    <small>{t(`help.pictures.windowsMicrophone.${name}Hint`)}</small>
  </SwitchedOn>
);

const SwitchedOn = ({ t, children }: { t: Texts; children: ReactNode }) => (
  <div className="card">
    <div>{children}</div>
    <div className="state">
      {t("help.pictures.windowsMicrophone.on")}
      <span className="switch" />
    </div>
  </div>
);

/** What a browser asks before it shares a tab. */
const Sharing = ({ t }: { t: Texts }) => (
  <main className="card sharing">
    <h1>{t("help.pictures.sharing.title")}</h1>
    <div className="tabs">
      {["tab", "window", "screen"].map((kind) => (
        <span key={kind}>{t(`help.pictures.sharing.${kind}`)}</span>
      ))}
    </div>
    <ul className="pages">
      <li className="chosen">{t("help.pictures.sharing.meeting")}</li>
      <li>{t("help.pictures.sharing.calendar")}</li>
      <li>{t("help.pictures.sharing.news")}</li>
    </ul>
    <div className="end">
      <span className="audio">
        <span className="switch" />
        {t("help.pictures.sharing.audio")}
      </span>
      <span className="buttons">
        <span className="button">{t("help.pictures.sharing.cancel")}</span>
        <span className="button primary">{t("help.pictures.sharing.share")}</span>
      </span>
    </div>
  </main>
);

/** Minutes that say another date than the meeting. */
const Comparison = ({ t }: { t: Texts }) => (
  <main className="comparison">
    <section className="card">
      <h2>{t("common.review.tabMinutes")}</h2>
      <div className="item">
        <small className="kind">{t("common.review.typeTask")}</small>
        <b>{t("help.pictures.comparison.task")}</b>
        <small>
          {t("common.review.itemAssignee")}: {t("help.pictures.comparison.person")}
        </small>
        {t("common.review.fieldDue")}: <mark>{t("help.pictures.comparison.due")}</mark>
      </div>
    </section>
    <section className="card">
      <h2>{t("common.review.transcriptTitle")}</h2>
      <ul>
        {["question", "answer", "thanks"].map((line) => (
          <li key={line} className={line === "answer" ? "line said" : "line"}>
            <small>{t(`help.pictures.comparison.${line === "answer" ? "person" : "asker"}`)}</small>
            {t(`help.pictures.comparison.${line}`)}
          </li>
        ))}
      </ul>
    </section>
  </main>
);

/** A page of the service, which opens in the browser. */
const WrongAccount = ({ t }: { t: Texts }) => (
  <main className="card mismatch">
    <h1>{t("common.auth.inviteSsoMismatchTitle")}</h1>
    <p>
      {t("common.auth.inviteSsoMismatch", {
        invited: t("help.pictures.wrongAccount.invited"),
        actual: t("help.pictures.wrongAccount.chosen"),
        provider: "Google",
      })}
    </p>
    <p>{t("common.auth.inviteSsoMismatchHint")}</p>
    <span className="buttons">
      <span className="button primary">{t("common.auth.inviteSsoRetry")}</span>
    </span>
  </main>
);

const DRAWN = {
  "windows-mic-settings-app": (t) => <WindowsMicrophone t={t} last={<SwitchedOn t={t}>RUROVE</SwitchedOn>} />,
  "windows-mic-settings-desktop-apps": (t) => (
    <WindowsMicrophone t={t} last={<Setting t={t} name="desktopApps" />} />
  ),
  "audio-share": (t) => <Sharing t={t} />,
  "ai-minutes-compare": (t) => <Comparison t={t} />,
  "invited-members-sso-mismatch": (t) => <WrongAccount t={t} />,
} satisfies Record<string, (t: Texts) => ReactNode>;

export type Drawing = keyof typeof DRAWN;

export const DRAWINGS = Object.keys(DRAWN) as Drawing[];

/** The application's own letters, within the page: it has no address to load them from. */
const letters = (): string => {
  const sheet = createRequire(import.meta.url).resolve("@fontsource-variable/plus-jakarta-sans/wght.css");
  return readFileSync(sheet, "utf8").replace(
    /url\(([^)]+)\)/g,
    (_, file) => `url(data:font/woff2;base64,${readFileSync(join(sheet, "..", file), "base64")})`,
  );
};

/** A page that shows nothing but what the application has no screen for. */
export const drawingPage = (drawing: Drawing, locale: AppLocale): string =>
  `<!doctype html>${renderToStaticMarkup(
    <html lang={locale}>
      <head>
        <style
          // biome-ignore lint/security/noDangerouslySetInnerHtml: the quotes of a sheet must stay as they are
          dangerouslySetInnerHTML={{
            __html: letters() + readStyle(join(import.meta.dirname, "drawings.css")),
          }}
        />
      </head>
      <body>{DRAWN[drawing](pageTexts(locale))}</body>
    </html>,
  )}`;
