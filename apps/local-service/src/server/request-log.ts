import type { MiddlewareHandler } from "hono";
import type { Env, Resource } from "../service";

const KEPT = 5_000;

/** What was asked for and how it was answered, null where it isn't yet, without bodies, cookies and keys. */
export function createRequestLog(): Resource & { record: MiddlewareHandler<Env> } {
  const requests: { at: string; method: string; path: string; status: number | null }[] = [];
  return {
    async record(c, next) {
      const { method, path } = c.req;
      const request = { at: new Date().toISOString(), method, path, status: null as number | null };
      requests.push(request);
      if (requests.length > KEPT) requests.shift();
      await next();
      request.status = c.res.status;
    },
    start() {
      requests.length = 0;
    },
    levers(control) {
      control.get("/log", (c) => c.json({ requests }));
    },
  };
}
