import { createCipheriv, createDecipheriv, randomBytes } from "node:crypto";
import { mkdir, readFile, rename, rm, writeFile } from "node:fs/promises";
import { dirname } from "node:path";
import type { KeyPlace, StoreKeys } from "./store-keys";

const CIPHER = "aes-256-gcm";

export interface CookieStoreFile {
  /** Null when nothing was saved or when it can no longer be opened. */
  read(): Promise<string | null>;
  write(text: string): Promise<void>;
}

interface Sealed {
  readonly key: KeyPlace;
  readonly iv: string;
  readonly tag: string;
  readonly data: string;
}

/** A text on disk that nobody reads without the user's key. */
export const createCookieStoreFile = (path: string, keys: StoreKeys): CookieStoreFile => ({
  async read() {
    try {
      const sealed: Sealed = JSON.parse(await readFile(path, "utf8"));
      const key = await keys.at(sealed.key);
      if (!key) return null;
      const decipher = createDecipheriv(CIPHER, key, Buffer.from(sealed.iv, "base64"), { authTagLength: 16 });
      decipher.setAuthTag(Buffer.from(sealed.tag, "base64"));
      return Buffer.concat([decipher.update(sealed.data, "base64"), decipher.final()]).toString("utf8");
    } catch {
      return null;
    }
  },

  async write(text) {
    try {
      const { place, key } = await keys.best();
      const iv = randomBytes(12);
      const cipher = createCipheriv(CIPHER, key, iv);
      const data = Buffer.concat([cipher.update(text, "utf8"), cipher.final()]);
      const sealed: Sealed = {
        key: place,
        iv: iv.toString("base64"),
        tag: cipher.getAuthTag().toString("base64"),
        data: data.toString("base64"),
      };
      await mkdir(dirname(path), { recursive: true, mode: 0o700 });
      await writeFile(`${path}.new`, JSON.stringify(sealed), { mode: 0o600 });
      await rename(`${path}.new`, path);
    } catch {
      // What is on disk now is out of date. A ticket that was given up must not come back with the next start.
      await rm(path, { force: true }).catch(() => {});
    }
  },
});
