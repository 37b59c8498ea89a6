import type { Context } from "hono";
import type { z } from "zod";
import { invalid } from "./refusal";

const check = <T>(schema: z.ZodType<T>, value: unknown): T => {
  const result = schema.safeParse(value);
  if (result.success) return result.data;
  throw invalid(
    ...result.error.issues.map(({ code, path }) => ({
      type: code,
      loc: path.map((part) => (typeof part === "symbol" ? String(part) : part)),
    })),
  );
};

/** The JSON body; an empty one reads as `{}`. */
export async function readBody<T>(c: Context, schema: z.ZodType<T>): Promise<T> {
  const text = await c.req.text();
  let value: unknown = {};
  try {
    if (text) value = JSON.parse(text);
  } catch {
    throw invalid({ type: "json" });
  }
  return check(schema, value);
}

/** The query, a repeated name as its first value; use `c.req.queries` for lists. */
export const readQuery = <T>(c: Context, schema: z.ZodType<T>): T => check(schema, c.req.query());
