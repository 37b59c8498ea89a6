import { TEMPLATE_LAYOUT_LIMITS } from "@rurove/api-client/resources/templates";
import { z } from "zod";

/** First line of a template that describes the layout of the minutes instead of an outline. */
const LAYOUT_MARKER = "<!-- meeting-template:flexible-v2 -->";

const label = z
  .string()
  .min(1)
  .max(TEMPLATE_LAYOUT_LIMITS.labelLength)
  .regex(/^[^<>|]*$/)
  .refine((text) => text.trim() !== "");

const block = z.discriminatedUnion("kind", [
  z.object({ kind: z.literal("bullets") }),
  z.object({ kind: z.literal("table"), columns: z.array(label).min(1).max(TEMPLATE_LAYOUT_LIMITS.columns) }),
  z
    .object({
      kind: z.literal("repeat_group"),
      heading_role: z.enum(["topic", "party", "custom"]),
      heading_label: label,
      layout: z.enum(["bullets", "table"]),
      columns: z.array(label).max(TEMPLATE_LAYOUT_LIMITS.columns),
    })
    .refine(({ layout, columns }) => columns.length > 0 === (layout === "table")),
]);

const hasNoDoubleBullets = (blocks: z.infer<typeof block>[]): boolean =>
  blocks.every(({ kind }, index) => kind !== "bullets" || blocks[index - 1]?.kind !== "bullets");

const layoutSchema = z.object({
  version: z.literal(2),
  title: label,
  metadata: z
    .array(z.object({ label, kind: z.enum(["date_time", "meeting_name", "participants", "custom"]) }))
    .max(TEMPLATE_LAYOUT_LIMITS.metadata)
    .refine((fields) => new Set(fields.map((field) => field.label)).size === fields.length),
  sections: z
    .array(
      z.object({
        title: label,
        blocks: z.array(block).min(1).max(TEMPLATE_LAYOUT_LIMITS.blocks).refine(hasNoDoubleBullets),
      }),
    )
    .min(1)
    .max(TEMPLATE_LAYOUT_LIMITS.sections),
});
export type TemplateLayout = z.infer<typeof layoutSchema>;

export const layoutContent = (layout: TemplateLayout): string =>
  `${LAYOUT_MARKER}\n${JSON.stringify(layout)}`;

/** The description below the marker; null for a text that is no layout at all. */
const layoutText = (content: string): string | null => {
  const [first = "", ...rest] = content.replace(/^\uFEFF/, "").split(/\r?\n/);
  return first.trim() === LAYOUT_MARKER && rest.length > 0 ? rest.join("\n") : null;
};

export function readLayout(content: string): TemplateLayout | null {
  try {
    return layoutSchema.safeParse(JSON.parse(layoutText(content) ?? "null")).data ?? null;
  } catch {
    return null;
  }
}

/** Null for a text that is no layout at all. */
export const isValidLayout = (content: string): boolean | null =>
  layoutText(content) === null ? null : readLayout(content) !== null;
