import { relative } from "node:path";
import { makeRelease } from "../apps/desktop/packaging/make-release";
import { EMBEDDED_CONFIG } from "../apps/desktop/tooling/embedded-config";
import { endOnSignals } from "../workbench/setup/end-on-signals";
import { useOwnTemporaryFolder } from "../workbench/setup/temporary-folder";

useOwnTemporaryFolder();
endOnSignals();
console.log(`Building and packing for ${EMBEDDED_CONFIG.DESKTOP_APP_URL} …`);
makeRelease().then(
  (folder) => console.log(`The release is in ${relative(process.cwd(), folder)}`),
  (error: Error) => {
    console.error(error.message);
    process.exitCode = 1;
  },
);
