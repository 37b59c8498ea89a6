import { randomBytes } from "node:crypto";
import { mkdir, readFile, writeFile } from "node:fs/promises";
import { dirname } from "node:path";

export const KEY_BYTES = 32;

/** The user's keyring, or a file that only the user can read where there is none. */
export type KeyPlace = "keyring" | "file";

export interface StoreKeys {
  /** The key for what is written from now on. */
  best(): Promise<{ place: KeyPlace; key: Buffer }>;
  /** The key that something was written with earlier, if it is still there. */
  at(place: KeyPlace): Promise<Buffer | null>;
}

export interface Keyring {
  find(): Promise<Buffer | null>;
  /** Null when the keyring is missing or refuses. */
  findOrCreate(): Promise<Buffer | null>;
}

const readKey = async (path: string) => {
  const key = await readFile(path).catch(() => null);
  return key?.length === KEY_BYTES ? key : null;
};

const createKey = async (path: string) => {
  const key = randomBytes(KEY_BYTES);
  await mkdir(dirname(path), { recursive: true, mode: 0o700 });
  await writeFile(path, key, { mode: 0o600 });
  return key;
};

export const createStoreKeys = (keyring: Keyring, keyFile: string): StoreKeys => {
  const choose = async () => {
    const kept = await keyring.findOrCreate();
    return kept
      ? ({ place: "keyring", key: kept } as const)
      : ({ place: "file", key: (await readKey(keyFile)) ?? (await createKey(keyFile)) } as const);
  };
  let chosen: ReturnType<typeof choose> | undefined;

  return {
    best() {
      chosen ??= choose();
      chosen.catch(() => {
        chosen = undefined;
      });
      return chosen;
    },
    at: (place) => (place === "keyring" ? keyring.find() : readKey(keyFile)),
  };
};
