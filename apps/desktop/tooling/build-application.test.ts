import { mkdtemp, readdir, readFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, test, vi } from "vitest";
import { buildApplication } from "./build-application";
import { repositoryFolder } from "./folders";
import { LICENCES } from "./write-licences";

test("a release has its licences and the service that it was built for, and nothing of its sources", async () => {
  vi.stubEnv("RUROVE_SPEECH", "wss://speech.elsewhere.example");
  const output = join(await mkdtemp(join(tmpdir(), "release-")), "application");
  await buildApplication(output, { release: true });
  vi.unstubAllEnvs();

  const files = await readdir(output, { recursive: true });
  expect(files.filter((file) => /\.(?:map|tsx?)$/.test(file))).toEqual([]);
  const licences = await readFile(join(output, LICENCES), "utf8");
  for (const name of ["react-dom", "ws", "tailwindcss", "@fontsource-variable/noto-sans-jp"])
    expect(licences).toContain(`\n${name} `);
  const shell = await readFile(join(output, "main/shell.js"), "utf8");
  expect(shell).toContain("wss://speech.elsewhere.example");
  // Whoever starts the application must not be able to turn it to another service.
  expect(shell).not.toContain("RUROVE_SPEECH");
  const scripts = files
    .filter((file) => file.endsWith(".js"))
    .map((file) => readFile(join(output, file), "utf8"));
  // Nor does it concern anybody on whose computer it was built.
  expect((await Promise.all(scripts)).filter((text) => text.includes(repositoryFolder))).toEqual([]);
});
