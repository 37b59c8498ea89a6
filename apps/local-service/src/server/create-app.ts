import { Hono, type MiddlewareHandler } from "hono";
import type { Env, Resource, Service } from "../service";
import { notFound, Refusal, unavailable } from "./refusal";
import { requireMember } from "./session";

const READS = new Set(["GET", "HEAD"]);

/** Web pages, API and control levers of one service. `first` see every request of the API before anybody else does. */
export function createApp(
  service: Service,
  resources: Resource[],
  first: MiddlewareHandler<Env>[],
): Hono<Env> {
  const app = new Hono<Env>();
  const api = new Hono<Env>();
  const control = new Hono<Env>();

  app.use(async (c, next) => {
    await next();
    // Whoever gets an answer to a change may rely on it, whatever becomes of the service.
    const saved = service.store.saved();
    if (READS.has(c.req.method)) saved.catch((error) => console.error("State not saved:", error));
    else await saved;
  });
  app.use("/api/*", ...first, requireMember(service));
  for (const resource of resources) {
    resource.routes?.(api);
    resource.levers?.(control);
    resource.pages?.(app);
  }
  app.route("/api/v1", api);
  app.route("/_control", control);

  app.onError((error, c) => {
    // A caller who has gone is no fault of the service.
    const isFault = !(error instanceof Refusal) && !c.req.raw.signal.aborted;
    if (isFault) console.error(`${c.req.method} ${c.req.path}:`, error);
    const { status, code, message, details } = error instanceof Refusal ? error : unavailable();
    return c.json({ error: { code, message, details } }, status);
  });
  app.notFound((c) => {
    const { status, code, message } = notFound();
    return c.json({ error: { code, message } }, status);
  });
  return app;
}
