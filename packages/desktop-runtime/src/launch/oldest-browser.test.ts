import { spawn } from "node:child_process";
import { once } from "node:events";
import { mkdtemp, readFile, rm, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { delimiter, join } from "node:path";
import { expect, test } from "vitest";
import { buildRuntime } from "../../tooling/build-runtime";
import { OLDEST_BROWSER } from "./oldest-browser";

const VERSION = `${OLDEST_BROWSER - 1}.0.7800.12`;

/** Says its version, as a browser does after its start, and nothing else. */
const OLD_BROWSER = `#!${process.execPath}
const { createReadStream, createWriteStream } = require("node:fs");
const answers = createWriteStream("", { fd: 4 });
createReadStream("", { fd: 3 }).setEncoding("utf8").on("data", (text) => {
  for (const { id, method } of text.split("\\0").filter(Boolean).map(JSON.parse))
    if (method === "Browser.getVersion")
      answers.write(JSON.stringify({ id, result: { product: "Chrome/${VERSION}" } }) + "\\0");
});
`;

test.each([
  [
    "is too old",
    OLD_BROWSER,
    `It needs Chromium, Chrome or Edge ${OLDEST_BROWSER} or later (browser is ${VERSION}).`,
  ],
  ["ends at once", "#!/bin/sh\necho No such library >&2\n", "No such library"],
])("an installed application tells in a box that its browser %s", async (_, browser, reason) => {
  const folder = await mkdtemp(join(tmpdir(), "old-browser-"));
  const put = (name: string, text: string) => writeFile(join(folder, name), text, { mode: 0o755 });
  await buildRuntime(join(folder, "node_modules"));
  await put("main.js", 'require("electron");');
  await put("browser", browser);
  await put("zenity", `#!/bin/sh\necho "$@" > ${folder}/box\n`);
  const application = spawn(process.execPath, [join(folder, "main.js"), `--user-data-dir=${folder}/user`], {
    stdio: "ignore",
    env: {
      PATH: folder + delimiter + process.env.PATH,
      RUROVE_BROWSER: join(folder, "browser"),
      RUROVE_LAUNCHER: "/usr/bin/rurove",
    },
  });
  expect(await once(application, "exit")).toEqual([1, null]);
  const told = await readFile(join(folder, "box"), "utf8");
  expect(told.replace(`${folder}/`, "")).toContain(reason);
  await rm(folder, { recursive: true });
});
