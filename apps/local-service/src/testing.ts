import { mkdtemp, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, beforeAll } from "vitest";
import { EXAMPLE_PASSWORD } from "./example/accounts";
import { type LocalService, startLocalService } from "./start-local-service";

export interface Answer {
  status: number;
  // biome-ignore lint/suspicious/noExplicitAny: tests read answers of every shape.
  body: any;
  headers: Headers;
}

export type Call = (
  method: string,
  path: string,
  body?: unknown,
  headers?: Record<string, string>,
) => Promise<Answer>;

/** Paths are those under `/api/v1/`, or begin with a slash. */
const callWith =
  (origin: string, cookie: () => string): Call =>
  async (method, path, body, headers = {}) => {
    const isRaw = body === undefined || body instanceof FormData || body instanceof Uint8Array;
    const response = await fetch(new URL(path.startsWith("/") ? path : `/api/v1/${path}`, origin), {
      method,
      redirect: "manual",
      headers: { cookie: cookie(), ...headers },
      body: isRaw ? (body as BodyInit) : JSON.stringify(body),
    });
    const text = await response.text();
    const isJson = response.headers.get("content-type")?.startsWith("application/json");
    return { status: response.status, headers: response.headers, body: isJson ? JSON.parse(text) : text };
  };

/** By the part of the example address before the @. */
export async function signInTo(origin: string, name: string): Promise<Call> {
  const domain = ["emma.clarke", "tom.reed"].includes(name) ? "larkfield" : "komorebi";
  let cookie = "";
  const call = callWith(origin, () => cookie);
  const login = await call("POST", "auth/login", {
    email: `${name}@${domain}.example`,
    password: EXAMPLE_PASSWORD,
  });
  cookie = login.headers.get("set-cookie")?.split(";")[0] ?? "";
  return call;
}

/** A running service for the tests of one file, with the example data. */
export function useLocalService() {
  let service: LocalService;
  let folder: string;

  beforeAll(async () => {
    folder = await mkdtemp(join(tmpdir(), "local-service-"));
    service = await startLocalService({ port: 0, dataFolder: folder });
  });
  afterAll(async () => {
    await service.close();
    await rm(folder, { recursive: true });
  });

  const anonymous: Call = (...request) => callWith(service.origin, () => "")(...request);

  return {
    origin: () => service.origin,
    anonymous,
    signIn: (name: string) => signInTo(service.origin, name),
    control: (lever: string, body: unknown = {}) => anonymous("POST", `/_control/${lever}`, body),
  };
}
