import { html } from "hono/html";

type Html = ReturnType<typeof html>;

/** A plain page for the system browser. */
export const page = (locale: string, title: string, body: Html | string): Html => html`<!doctype html>
<html lang="${locale}">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${title}</title>
<style>
body { font: 16px/1.7 system-ui, sans-serif; max-width: 32rem; margin: 15vh auto; padding: 0 1.5rem; color: #1c2430; }
h1 { font-size: 1.4rem; }
button { display: block; width: 100%; margin: .5rem 0; padding: .7rem 1rem; font: inherit; text-align: left;
  border: 1px solid #c8d0da; border-radius: .5rem; background: #fff; cursor: pointer; }
label { display: block; margin: 1rem 0; }
input { display: block; box-sizing: border-box; width: 100%; padding: .6rem .8rem; font: inherit;
  border: 1px solid #8b95a3; border-radius: .5rem; }
button[type=submit] { margin-top: 1.2rem; text-align: center; color: #fff; background: #1d56b8; border-color: #1d56b8; }
[role=alert] { color: #b3261e; }
button:hover { border-color: #2563eb; }
</style>
</head>
<body>
<h1>${title}</h1>
${body}
</body>
</html>`;
