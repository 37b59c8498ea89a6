import { brandLogo } from "./brand-logo";

const HEAD = `<meta charset="utf-8" />
    <meta name="viewport" content="width=device-width" />
    <title>RUROVE</title>`;

const LOGO = brandLogo(
  {
    blue: "light-dark(#1747b4, #5a8eee)",
    sky: "light-dark(#4eb8e9, #6cc8f2)",
    ink: "light-dark(#121a25, #eef0f4)",
  },
  'id="launch" aria-hidden="true"',
);

/**
 * A style sheet holds back only what stands below it, so the logo is drawn at once. The scripts that the first one needs
 * come with it, not after it.
 */
export const mainDocument = (launchStyle: string, firstScripts: readonly string[]): string => `<!doctype html>
<html lang="ja">
  <head>
    ${HEAD}
    <script src="/app.js" type="module"></script>
    ${firstScripts.map((script) => `<link rel="modulepreload" href="/${script}" />`).join("\n    ")}
    <style>${launchStyle}</style>
  </head>
  <body>
    ${LOGO}
    <link rel="stylesheet" href="/styles.css" />
    <div id="root"></div>
  </body>
</html>
`;

/** Around this page the desktop shows; it has nothing to draw before its script has run. */
export const miniDocument = (): string => `<!doctype html>
<html lang="ja">
  <head>
    ${HEAD}
    <link rel="stylesheet" href="/styles.css" />
    <script src="/mini.js" defer blocking="render"></script>
  </head>
  <body style="background: transparent">
    <div id="root"></div>
  </body>
</html>
`;

/** Strangers open this page: no search engine lists it, and nobody is told where a link on it was pressed. */
export const guestDocument = (): string => `<!doctype html>
<html lang="ja" data-guest-page>
  <head>
    ${HEAD}
    <meta name="robots" content="noindex" />
    <meta name="referrer" content="no-referrer" />
    <link rel="icon" href="/icon.png" />
    <link rel="stylesheet" href="/styles.css" />
    <script src="/guest.js" type="module"></script>
  </head>
  <body>
    <div id="root"></div>
  </body>
</html>
`;
