import { FEEDBACK_PICTURE_MAX_BYTES } from "@rurove/api-client/resources/feedback";

const LONGEST_SIDE = 2000;

const TYPES = ["image/webp", "image/jpeg"] as const;
/** From hardly a loss to still readable */
const STEPS = [
  { scale: 1, quality: 0.85 },
  { scale: 1, quality: 0.7 },
  { scale: 0.75, quality: 0.7 },
  { scale: 0.5, quality: 0.7 },
];

export interface PictureForm {
  width: number;
  height: number;
  type: string;
  quality: number;
}

/** The best form of a picture that is small enough to send, or null. */
export async function compressPicture(
  { width, height }: { width: number; height: number },
  render: (form: PictureForm) => Promise<Blob | null>,
): Promise<Blob | null> {
  for (const type of TYPES) {
    for (const { scale, quality } of STEPS) {
      const fit = scale * Math.min(1, LONGEST_SIDE / (scale * Math.max(width, height)));
      const side = (length: number) => Math.max(1, Math.round(length * fit));
      const picture = await render({ width: side(width), height: side(height), type, quality });
      // Not every engine can write every type; it then takes one of its own.
      if (picture?.type !== type) break;
      if (picture.size <= FEEDBACK_PICTURE_MAX_BYTES) return picture;
    }
  }
  return null;
}
