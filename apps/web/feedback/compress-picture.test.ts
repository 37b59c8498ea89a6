import { expect, it } from "vitest";
import { compressPicture, type PictureForm } from "./compress-picture";

const MB = 1024 * 1024;

/** An engine whose pictures have as many bytes as `size` says. */
async function compress(width: number, height: number, size: (form: PictureForm) => number, writes = /./) {
  const forms: string[] = [];
  const picture = await compressPicture({ width, height }, async (form) => {
    forms.push(`${form.width}x${form.height} ${form.type.slice(6)} ${form.quality}`);
    const type = writes.test(form.type) ? form.type : "image/png";
    return { type, size: size(form) } as Blob;
  });
  return { forms, type: picture?.type ?? null };
}

it("sends a small picture as it is, and a large one no longer than 2,000 pixels", async () => {
  expect((await compress(1000, 500, () => MB)).forms).toEqual(["1000x500 webp 0.85"]);
  expect((await compress(4000, 3000, () => MB)).forms).toEqual(["2000x1500 webp 0.85"]);
  expect((await compress(1, 9000, () => MB)).forms).toEqual(["1x2000 webp 0.85"]);
});

it("makes it smaller step by step until it can be sent", async () => {
  const { forms, type } = await compress(1000, 500, ({ width }) => (width > 500 ? 3 * MB : 2 * MB));
  expect(forms).toEqual(["1000x500 webp 0.85", "1000x500 webp 0.7", "750x375 webp 0.7", "500x250 webp 0.7"]);
  expect(type).toBe("image/webp");
});

it("takes the other type where the engine can't write the first, and gives up in the end", async () => {
  expect(await compress(10, 10, () => 1, /jpeg/)).toEqual({
    forms: ["10x10 webp 0.85", "10x10 jpeg 0.85"],
    type: "image/jpeg",
  });
  expect((await compress(10, 10, () => 3 * MB)).type).toBeNull();
});
