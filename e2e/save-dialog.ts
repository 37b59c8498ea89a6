import { chmod, mkdir, rename, rm, stat, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { vi } from "vitest";

/** Stands in for the member who is asked where a file shall go. */
export const createSaveDialog = async (folder: string) => {
  const program = join(folder, "bin/zenity");
  const answer = join(folder, "save-answer");
  const question = join(folder, "save-question");
  const saved = join(folder, "saved");
  await mkdir(saved);
  await writeFile(
    program,
    `#!/bin/sh
touch "${question}"
for argument; do case "$argument" in --filename=*) name="\${argument##*/}" ;; esac; done
. "${answer}"
`,
  );
  await chmod(program, 0o755);

  const answerWith = async (script: string) => {
    await rm(question, { force: true });
    // At once: the last dialog may still be reading it.
    await writeFile(`${answer}.next`, script);
    await rename(`${answer}.next`, answer);
  };
  const choose = (place: string) => answerWith(`echo "${place}/$name"`);
  await choose(saved);
  return {
    saved,
    choose,
    cancel: () => answerWith("exit 1"),
    /** Nothing is chosen for a while. */
    hesitate: () => answerWith("exec sleep 30"),
    /** Resolves once the dialog has come up since the member last made up their mind. */
    asked: () => vi.waitFor(() => stat(question)),
  };
};
