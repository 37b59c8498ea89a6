import { relative } from "node:path";
import { makeRelease } from "../apps/desktop/packaging/make-release";
import { EMBEDDED_CONFIG } from "../apps/desktop/tooling/embedded-config";
import { endOnSignals } from "../workbench/setup/end-on-signals";
import { useOwnTemporaryFolder } from "../workbench/setup/temporary-folder";
import { ensureTools } from "../workbench/setup/tools";

useOwnTemporaryFolder();
endOnSignals();
ensureTools("package");
// A release is for everybody, also where new files are closed to others.
process.umask(0o022);
console.log(`Building and packing for ${EMBEDDED_CONFIG.DESKTOP_APP_URL} …`);
makeRelease().then(
  (folder) => console.log(`The release is in ${relative(process.cwd(), folder)}`),
  (error: Error) => {
    console.error(error.message);
    process.exitCode = 1;
  },
);
