import { join, relative, resolve } from "node:path";
import { buildApplication } from "./build-application";
import { buildGuestPage } from "./build-guest-page";
import { buildHelpPages } from "./build-help-pages";
import { desktopFolder } from "./folders";

/**
 * Builds the whole application into apps/desktop/dist, or into the folder named on the command line, and the pages that
 * the local service shows to browsers.
 */
const output = resolve(process.argv[2] ?? join(desktopFolder, "dist"));
const started = performance.now();

await buildHelpPages();
await buildApplication(output);
await buildGuestPage(output);

const seconds = ((performance.now() - started) / 1000).toFixed(1);
console.log(`Built ${relative(process.cwd(), output)} in ${seconds} s`);
