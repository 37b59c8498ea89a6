import { spawn } from "node:child_process";
import { once } from "node:events";
import { isDeepStrictEqual } from "node:util";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { typed } from "../system/bus";
import { openService, type ServiceMethod } from "../testing/open-service";
import { createKeyring } from "./keyring";

const ROOT = "/org/freedesktop/secrets";
const [COLLECTION, ITEM, PROMPT] = [
  `${ROOT}/collection/login`,
  `${ROOT}/collection/login/1`,
  `${ROOT}/prompt`,
];

let kept: { attributes: unknown; secret: unknown } | null = null;
let isRefused = false;

const method = (path: string, name: string, signature: string, answer: ServiceMethod["answer"]) => {
  const [type, member = ""] = name.split(".");
  return { path, interface: `org.freedesktop.Secret.${type}`, member, signature, answer };
};

/** The desktop's own service, as far as we use it: its only collection is locked. */
const methods = [
  method(ROOT, "Service.OpenSession", "vo", () => [typed("s", ""), `${ROOT}/session`]),
  method(ROOT, "Service.SearchItems", "aoao", (attributes) => [
    isDeepStrictEqual(attributes, kept?.attributes) ? [ITEM] : [],
    [],
  ]),
  method(ROOT, "Service.ReadAlias", "o", () => COLLECTION),
  method(ROOT, "Service.Unlock", "aoo", () => [[], PROMPT]),
  method(COLLECTION, "Collection.CreateItem", "oo", (properties, secret) => {
    const { "org.freedesktop.Secret.Item.Attributes": attributes } = properties as Record<string, unknown>;
    kept = { attributes, secret };
    return [ITEM, "/"];
  }),
  method(ITEM, "Item.GetSecret", "(oayays)", () => kept?.secret),
  method(PROMPT, "Prompt.Prompt", "", () => {
    const completed = { path: PROMPT, interface: "org.freedesktop.Secret.Prompt", member: "Completed" };
    setImmediate(() => desktop.signal({ ...completed, signature: "bv", body: [isRefused, typed("s", "")] }));
  }),
];

const daemon = spawn("dbus-daemon", ["--session", "--nofork", "--print-address"], {
  stdio: ["ignore", "pipe", "ignore"],
});
let desktop: Awaited<ReturnType<typeof openService>>;

beforeAll(async () => {
  const [address] = await once(daemon.stdout, "data");
  vi.stubEnv("DBUS_SESSION_BUS_ADDRESS", String(address).trim());
  desktop = await openService("org.freedesktop.secrets", methods);
});
afterAll(() => {
  vi.unstubAllEnvs();
  desktop.close();
  daemon.kill();
});

test("a key is made once the member has opened the keyring, and found again", async () => {
  const keyring = createKeyring("RUROVE");
  expect(await keyring.find()).toBeNull();
  isRefused = true;
  expect(await keyring.findOrCreate()).toBeNull();
  isRefused = false;
  const key = await keyring.findOrCreate();
  expect(key).toHaveLength(32);
  expect(await createKeyring("RUROVE").find()).toEqual(key);
});

test("the key that an earlier version has left is found", async () => {
  const key = Buffer.alloc(32, 7);
  // Stands so in the keyrings of members, who stay signed in by it.
  const attributes = { application: "RUROVE", purpose: "cookies" };
  kept = { attributes, secret: [`${ROOT}/session`, Buffer.alloc(0), key, "application/octet-stream"] };
  expect(await createKeyring("RUROVE").findOrCreate()).toEqual(key);
});
