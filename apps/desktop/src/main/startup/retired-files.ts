import { rmSync } from "node:fs";
import { join } from "node:path";

const RETIRED_SIGN_IN_FILE = "saved-sign-in.json";

/** An earlier release kept a sign-in here; it must not lie around. */
export const removeRetiredSignInFile = (directory: string): void => {
  try {
    rmSync(join(directory, RETIRED_SIGN_IN_FILE), { force: true });
  } catch {
    // Tried again at the next start.
  }
};
