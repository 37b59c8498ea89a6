import { mkdirSync, readFileSync, renameSync, writeFileSync } from "node:fs";
import { join } from "node:path";

interface Preferences {
  readonly [name: string]: boolean | Preferences;
}

/** A browser offers to save passwords, translate pages, fill in addresses and open links; an application does not. */
const PREFERENCES: Preferences = {
  credentials_enable_service: false,
  profile: { password_manager_enabled: false },
  translate: { enabled: false },
  custom_handlers: { enabled: false },
  autofill: { profile_enabled: false, credit_card_enabled: false },
};

const completed = (kept: Partial<Record<string, unknown>>, ours: Preferences): object => {
  const all = { ...kept };
  for (const [name, value] of Object.entries(ours))
    all[name] = typeof value === "boolean" ? value : completed(Object(kept[name]), value);
  return all;
};

const read = (file: string): Partial<Record<string, unknown>> => {
  try {
    return Object(JSON.parse(readFileSync(file, "utf8")));
  } catch {
    return {};
  }
};

/** In a profile that an earlier version has made, too; everything else in it is the browser's own. */
export const completePreferences = (folder: string): void => {
  const profile = join(folder, "Default");
  const file = join(profile, "Preferences");
  const kept = read(file);
  const text = JSON.stringify(completed(kept, PREFERENCES));
  if (text === JSON.stringify(kept)) return;
  try {
    mkdirSync(profile, { recursive: true, mode: 0o700 });
    writeFileSync(`${file}.new`, text, { mode: 0o600 });
    renameSync(`${file}.new`, file);
  } catch {
    // Until the next start the browser offers what it likes.
  }
};
