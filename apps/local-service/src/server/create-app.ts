import { Hono, type MiddlewareHandler } from "hono";
import type { Env, Resource, Service } from "../service";
import { forbidden, notFound, Refusal, unavailable } from "./refusal";
import { requireMember } from "./session";

const READS = new Set(["GET", "HEAD"]);
const LOCAL_HOSTS = /^(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/;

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
  // A page of any browser on this machine could ask, and a name that leads here would make it look like our own.
  control.use(async (c, next) => {
    const { origin, host } = new URL(c.req.url);
    const isForeign = !LOCAL_HOSTS.test(host) || (c.req.header("origin") ?? origin) !== origin;
    if (isForeign) throw forbidden();
    await next();
  });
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
