import { existsSync, readFileSync } from "node:fs";
import { copyFile, mkdir, readdir } from "node:fs/promises";
import { basename, join } from "node:path";

/** Where the pages find them, whatever article they belong to. */
const ADDRESS = "/help-pictures";

export interface Picture {
  address: string;
  /** As large as the page shows it; the file has twice as many points each way. */
  width: number;
  height: number;
}

/** Undefined until the picture has been taken. */
export function readPicture(file: string): Picture | undefined {
  if (!existsSync(file)) return;
  const [width, height] = sizeOf(file);
  return {
    address: `${ADDRESS}/${basename(file)}`,
    width: Math.round(width / 2),
    height: Math.round(height / 2),
  };
}

/** In points, as the head of a WebP file has it: of a plain picture, or of one with extras. */
function sizeOf(file: string): [width: number, height: number] {
  const content = readFileSync(file);
  switch (content.toString("latin1", 8, 16)) {
    case "WEBPVP8 ":
      return [content.readUInt16LE(26) & 0x3fff, content.readUInt16LE(28) & 0x3fff];
    case "WEBPVP8X":
      return [content.readUIntLE(24, 3) + 1, content.readUIntLE(27, 3) + 1];
    default:
      throw new Error(`${file} isn't a picture as npm run help-pictures takes it`);
  }
}

/** Puts the pictures of all articles to where their addresses say. */
export async function copyPictures(articles: string, folder: string): Promise<void> {
  const target = join(folder, ADDRESS);
  await mkdir(target, { recursive: true });
  const files = await readdir(articles, { recursive: true });
  await Promise.all(
    files
      .filter((file) => file.endsWith(".webp"))
      .map((file) => copyFile(join(articles, file), join(target, basename(file)))),
  );
}
