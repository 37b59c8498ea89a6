const SIZE = { width: 480, height: 320 };

interface DocumentPictureInPicture {
  requestWindow(size: typeof SIZE): Promise<Window>;
}

/** A window of the platform that stays in front and shows what this page draws into it; null where there is none. */
export async function openPipWindow(): Promise<Window | null> {
  const { documentPictureInPicture: platform } = window as {
    documentPictureInPicture?: DocumentPictureInPicture;
  };
  const small = (await platform?.requestWindow(SIZE)) ?? null;
  if (!small) return null;
  const [from, to] = [document.documentElement, small.document.documentElement];
  to.lang = from.lang;
  to.dataset.pip = "true";
  if (from.dataset.theme) to.dataset.theme = from.dataset.theme;
  copyStyleSheets(document, small.document);
  return small;
}

function copyStyleSheets(from: Document, to: Document): void {
  for (const sheet of from.styleSheets) {
    if (sheet.href) {
      to.head.append(Object.assign(to.createElement("link"), { rel: "stylesheet", href: sheet.href }));
      continue;
    }
    try {
      const text = Array.from(sheet.cssRules, ({ cssText }) => cssText).join("\n");
      to.head.append(Object.assign(to.createElement("style"), { textContent: text }));
    } catch {
      // A sheet of somebody else's can't be read.
    }
  }
}
