import type { MiddlewareHandler } from "hono";
import type { Env, Resource } from "../service";

const KEPT = 5_000;

/** What was asked for and how it was answered, without bodies, cookies and keys. */
export function createRequestLog(): Resource & { record: MiddlewareHandler<Env> } {
  const requests: { at: string; method: string; path: string; status: number }[] = [];
  return {
    async record(c, next) {
      const at = new Date().toISOString();
      await next();
      const { method, path } = c.req;
      if (path.startsWith("/_control/")) return;
      requests.push({ at, method, path, status: c.res.status });
      if (requests.length > KEPT) requests.shift();
    },
    start() {
      requests.length = 0;
    },
    levers(control) {
      control.get("/log", (c) => c.json({ requests }));
    },
  };
}
