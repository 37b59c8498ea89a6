import { relative } from "node:path";
import { makeRelease } from "../apps/desktop/packaging/make-release";

console.log("Building and packing …");
makeRelease().then(
  (folder) => console.log(`The release is in ${relative(process.cwd(), folder)}`),
  (error: Error) => {
    console.error(error.message);
    process.exitCode = 1;
  },
);
