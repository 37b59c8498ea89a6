import { spawn } from "node:child_process";
import { once } from "node:events";
import { interface as dbusInterface, type MessageBus, sessionBus, Variant } from "dbus-next";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { createKeyring } from "./keyring";

const ROOT = "/org/freedesktop/secrets";
const [COLLECTION, ITEM, PROMPT] = [
  `${ROOT}/collection/login`,
  `${ROOT}/collection/login/1`,
  `${ROOT}/prompt`,
];

let secret: unknown[] | null = null;
let isRefused = false;

/** The desktop's own service, as far as we use it: its only collection is locked. */
class Service extends dbusInterface.Interface {
  OpenSession() {
    return [new Variant("s", ""), `${ROOT}/session`];
  }
  SearchItems() {
    return [secret ? [ITEM] : [], []];
  }
  ReadAlias() {
    return COLLECTION;
  }
  Unlock() {
    return [[], PROMPT];
  }
}
Service.configureMembers({
  methods: {
    OpenSession: { inSignature: "sv", outSignature: "vo" },
    SearchItems: { inSignature: "a{ss}", outSignature: "aoao" },
    ReadAlias: { inSignature: "s", outSignature: "o" },
    Unlock: { inSignature: "ao", outSignature: "aoo" },
  },
});

class Collection extends dbusInterface.Interface {
  CreateItem(_properties: unknown, created: unknown[]) {
    secret = created;
    return [ITEM, "/"];
  }
}
Collection.configureMembers({
  methods: { CreateItem: { inSignature: "a{sv}(oayays)b", outSignature: "oo" } },
});

class Item extends dbusInterface.Interface {
  GetSecret() {
    return secret;
  }
}
Item.configureMembers({ methods: { GetSecret: { inSignature: "o", outSignature: "(oayays)" } } });

class Prompt extends dbusInterface.Interface {
  Prompt() {
    setImmediate(() => this.Completed());
  }
  Completed() {
    return [isRefused, new Variant("s", "")];
  }
}
Prompt.configureMembers({
  methods: { Prompt: { inSignature: "s", outSignature: "" } },
  signals: { Completed: { signature: "bv" } },
});

const daemon = spawn("dbus-daemon", ["--session", "--nofork", "--print-address"], {
  stdio: ["ignore", "pipe", "ignore"],
});
let desktop: MessageBus;

beforeAll(async () => {
  const [address] = await once(daemon.stdout, "data");
  vi.stubEnv("DBUS_SESSION_BUS_ADDRESS", String(address).trim());
  desktop = sessionBus();
  desktop.export(ROOT, new Service("org.freedesktop.Secret.Service"));
  desktop.export(COLLECTION, new Collection("org.freedesktop.Secret.Collection"));
  desktop.export(ITEM, new Item("org.freedesktop.Secret.Item"));
  desktop.export(PROMPT, new Prompt("org.freedesktop.Secret.Prompt"));
  await desktop.requestName("org.freedesktop.secrets", 0);
});
afterAll(() => {
  vi.unstubAllEnvs();
  desktop.disconnect();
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
