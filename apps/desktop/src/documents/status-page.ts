import { createHash } from "node:crypto";
import type { Locale } from "@rurove/desktop-contract/paths";
import { SHELL_TEXTS } from "@rurove/web/messages/shell-texts.ts";
import { brandLogo } from "./brand-logo";

const LOGO = brandLogo(
  { blue: "var(--logo-blue)", sky: "var(--logo-sky)", ink: "var(--ink)" },
  'role="img" aria-label="RUROVE"',
);

const RETRY_ICON = `<svg viewBox="0 0 24 24" fill="none" stroke="currentColor" stroke-width="1.5" stroke-linecap="round" stroke-linejoin="round" aria-hidden="true">
        <path d="M20 12a8 8 0 1 1-2.6-5.9M20 3.5V8h-4.5" />
      </svg>`;

const policy = (style: string): string =>
  [
    "default-src 'none'",
    "script-src 'none'",
    `style-src 'sha256-${createHash("sha256").update(style).digest("base64")}'`,
    "img-src 'none'",
    "frame-src 'none'",
    "base-uri 'none'",
    "form-action 'none'",
  ].join("; ");

/**
 * What the window shows when the packaged pages cannot be served. The page has no script: the bridge layer
 * serves its button.
 */
export const statusPage = (locale: Locale, style: string): string => {
  const texts = SHELL_TEXTS[locale].status;
  return `<!doctype html>
<html lang="${locale}">
  <head>
    <meta charset="utf-8" />
    <meta http-equiv="Content-Security-Policy" content="${policy(style)}" />
    <title>RUROVE</title>
    <style>${style}</style>
  </head>
  <body>
    <header>
      ${LOGO}
    </header>
    <main>
      ${RETRY_ICON}
      <h1>${texts.heading}</h1>
      <p>${texts.advice}</p>
      <button id="retry" type="button">${texts.retry}</button>
      <p id="result" role="status" data-retrying="${texts.retrying}"></p>
    </main>
  </body>
</html>
`;
};
