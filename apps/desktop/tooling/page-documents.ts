interface PageDocument {
  readonly script: string;
  /** The mini window shows the desktop around its page. */
  readonly transparent?: boolean;
}

/** `blocking` holds the first paint back until the script has run: no empty page, no flash of the other theme. */
const pageDocument = ({ script, transparent }: PageDocument): string => `<!doctype html>
<html lang="ja">
  <head>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width" />
    <title>RUROVE</title>
    <link rel="stylesheet" href="/styles.css" />
    <script src="/${script}" defer blocking="render"></script>
  </head>
  <body${transparent ? ' style="background: transparent"' : ""}>
    <div id="root"></div>
  </body>
</html>
`;

export const PAGE_DOCUMENTS: Readonly<Record<string, string>> = {
  "index.html": pageDocument({ script: "app.js" }),
  "mini.html": pageDocument({ script: "mini.js", transparent: true }),
};
