import { mkdir, readFile, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { LOCALES } from "@rurove/desktop-contract/paths";
import { statusPage } from "../src/documents/status-page";
import { desktopFolder } from "./folders";

export const buildStatusPages = async (output: string): Promise<void> => {
  const folder = join(output, "local");
  const style = await readFile(join(desktopFolder, "src/documents/status-page.css"), "utf8");
  await mkdir(folder, { recursive: true });
  await Promise.all(
    LOCALES.map((locale) => writeFile(join(folder, `status-${locale}.html`), statusPage(locale, style))),
  );
};
