import { cp, mkdir, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { build } from "esbuild";
import { guestDocument } from "../src/documents/page-documents";
import { buildTexts, scriptOptions } from "./build-pages";
import { repositoryFolder } from "./folders";
import { replaceFolder } from "./replace-folder";

/**
 * The page of people who were sent a link to a meeting. It belongs to the service's web site and to no release; here it
 * is built for the local service. It looks like the application, whose pages must be there already.
 */
export const buildGuestPage = (application: string): Promise<void> =>
  replaceFolder(join(repositoryFolder, "apps/local-service/dist/guest-page"), async (folder) => {
    await mkdir(folder, { recursive: true });
    const options = scriptOptions(folder, false);
    const pages = join(application, "pages");
    await Promise.all([
      build({
        ...options,
        entryPoints: {
          guest: join(repositoryFolder, "guest-page/main.tsx"),
          "signed-in": join(repositoryFolder, "guest-page/signed-in.ts"),
        },
        format: "esm",
        splitting: true,
        chunkNames: "scripts/[name]-[hash]",
        plugins: [buildTexts(options)],
      }),
      cp(join(application, "assets/icon.png"), join(folder, "icon.png")),
      cp(join(pages, "styles.css"), join(folder, "styles.css")),
      cp(join(pages, "fonts"), join(folder, "fonts"), { recursive: true }),
      writeFile(join(folder, "guest.html"), guestDocument()),
    ]);
  });
