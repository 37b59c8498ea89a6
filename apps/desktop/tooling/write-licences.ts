import { readdir, readFile, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { LEGAL_NOTICE } from "@rurove/desktop-contract/settings";

export const LICENCES = "LICENSES.txt";

const LICENCE_FILE = /^(?:licen[cs]e|copying|notice|ofl)\b/i;
const RULE = "=".repeat(80);
const INTRODUCTION = `${LEGAL_NOTICE}

It contains the work of others, under the licences below.
`;

interface Licence {
  readonly title: string;
  readonly text: string;
}

const licenceOf = async (folder: string): Promise<Licence> => {
  const { name, version } = JSON.parse(await readFile(join(folder, "package.json"), "utf8"));
  const files = (await readdir(folder)).filter((file) => LICENCE_FILE.test(file)).sort();
  const texts = await Promise.all(files.map((file) => readFile(join(folder, file), "utf8")));
  if (texts.length === 0) throw new Error(`${name} brings no licence text, and a release has to carry it.`);
  return { title: `${name} ${version}`, text: texts.map((text) => text.trim()).join("\n\n") };
};

/** One file with the licence of everything in the release that others have made. */
export const writeLicences = async (output: string, packages: Iterable<string>): Promise<void> => {
  const licences = await Promise.all(Array.from(packages, licenceOf));
  const texts = licences
    .sort((one, other) => (one.title < other.title ? -1 : 1))
    .map(({ title, text }) => `${RULE}\n${title}\n${RULE}\n\n${text}\n`);
  await writeFile(join(output, LICENCES), [INTRODUCTION, ...texts].join("\n"));
};
