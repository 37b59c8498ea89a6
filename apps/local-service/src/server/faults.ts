import { RESPONSE_ALREADY_SENT } from "@hono/node-server/utils/response";
import type { Context, MiddlewareHandler } from "hono";
import type { ContentfulStatusCode } from "hono/utils/http-status";
import { z } from "zod";
import type { Env, Resource } from "../service";
import { readBody } from "./read-body";
import { Refusal } from "./refusal";

const faultSchema = z.object({
  method: z.string().toUpperCase().optional(),
  /** Under `/api/v1/`; `*` stands for one segment, `**` at the end for all that follow. */
  path: z.string(),
  /** Only requests whose body has these fields, such as one action among several of a path. */
  body: z.record(z.string(), z.unknown()).optional(),
  times: z.number().int().positive().default(1),
  status: z.number().int().min(400).max(599).optional(),
  code: z.string().optional(),
  message_key: z.string().optional(),
  details: z.unknown().optional(),
  delay_ms: z.number().nonnegative().default(0),
  /** The connection breaks "before" the request is carried out, or "after" it, so that only the answer is lost. */
  cut: z.enum(["before", "after"]).optional(),
  /** Laid over a good answer: fields within fields, and into every row of a list. */
  answer: z.record(z.string(), z.unknown()).optional(),
});
type Fault = z.infer<typeof faultSchema>;

/** What the service itself says with such a status; callers look at the code first. */
const GENERAL_CODES: Record<number, string> = {
  401: "unauthorized",
  403: "forbidden",
  404: "not_found",
  409: "conflict",
  422: "validation_error",
  429: "too_many_requests",
};

const isFields = (value: unknown): value is Record<string, unknown> =>
  typeof value === "object" && value !== null && !Array.isArray(value);

const laidOver = (answer: unknown, fields: unknown): unknown => {
  if (!isFields(fields)) return fields;
  if (Array.isArray(answer)) return answer.map((row) => laidOver(row, fields));
  const under = isFields(answer) ? answer : {};
  const over = Object.entries(fields).map(([name, value]) => [name, laidOver(under[name], value)]);
  return { ...under, ...Object.fromEntries(over) };
};

const parsed = (text: string): Record<string, unknown> => {
  try {
    return Object(JSON.parse(text));
  } catch {
    return {};
  }
};

const concerns = async ({ body }: Fault, c: Context<Env>): Promise<boolean> => {
  if (!body) return true;
  // Read as bytes it can still be read as anything else.
  const text = new TextDecoder().decode(await c.req.arrayBuffer());
  return Object.entries(body).every(([name, value]) => parsed(text)[name] === value);
};

const matches = (fault: Fault, method: string, path: string): boolean => {
  const wanted = fault.path.replace(/^\/?(api\/v1\/)?/, "").split("/");
  const asked = path.replace("/api/v1/", "").split("/");
  const isOpen = wanted.at(-1) === "**";
  if (isOpen) wanted.pop();
  return (
    (!fault.method || fault.method === method) &&
    (isOpen ? wanted.length <= asked.length : wanted.length === asked.length) &&
    wanted.every((segment, index) => segment === "*" || segment === asked[index])
  );
};

const breakConnection = (c: Context<Env>): Response => {
  c.env.outgoing.destroy();
  return RESPONSE_ALREADY_SENT;
};

/** Refuses, delays, cuts or answers differently the next requests of a kind, whatever they ask for. */
export function createFaults(): Resource & { strike: MiddlewareHandler<Env> } {
  let faults: Fault[] = [];
  return {
    async strike(c, next) {
      let fault: Fault | undefined;
      for (const candidate of faults) {
        if (!matches(candidate, c.req.method, c.req.path) || !(await concerns(candidate, c))) continue;
        fault = candidate;
        break;
      }
      if (!fault) return next();
      fault.times -= 1;
      faults = faults.filter(({ times }) => times > 0);

      if (fault.delay_ms > 0) await new Promise((resolve) => setTimeout(resolve, fault.delay_ms));
      if (fault.cut === "before") return breakConnection(c);
      if (fault.status) {
        const code = fault.code ?? fault.message_key ?? GENERAL_CODES[fault.status] ?? "service_unavailable";
        const details = fault.message_key
          ? { message_key: fault.message_key, ...Object(fault.details) }
          : fault.details;
        throw new Refusal(
          fault.status as ContentfulStatusCode,
          code,
          "Refused by a lever",
          details as object,
        );
      }
      await next();
      if (fault.answer && c.res.ok) c.res = c.json(laidOver(await c.res.json(), fault.answer) as object);
      if (fault.cut === "after") c.res = breakConnection(c);
    },
    start() {
      faults = [];
    },
    levers(control) {
      control.post("/fault", async (c) => {
        faults.push(await readBody(c, faultSchema));
        return c.json({});
      });
      control.delete("/fault", (c) => {
        faults = [];
        return c.json({});
      });
    },
  };
}
