import { randomBytes } from "node:crypto";
import { setTimeout as sleep } from "node:timers/promises";
import { type Bus, openBus, typed } from "../system/bus";
import { KEY_BYTES, type Keyring } from "./store-keys";

const SERVICE = "org.freedesktop.secrets";
const ROOT = "/org/freedesktop/secrets";
const SECRET = "org.freedesktop.Secret";
/** What the service answers in place of an object path when there is none. */
const NOTHING = "/";
/** Long enough for a member who has to type the keyring's password. */
const PATIENCE_MS = 60_000;

const call = async <Values extends unknown[]>(
  bus: Bus,
  path: string,
  name: string,
  signature: string,
  ...body: unknown[]
): Promise<Values> => {
  const [type, member = ""] = name.split(".");
  const target = { destination: SERVICE, path, interface: `${SECRET}.${type}`, member };
  return (await bus.call({ ...target, signature, body })) as Values;
};

/** Asks the member where the service demands it; false when they refuse. */
const confirm = async (bus: Bus, prompt: string): Promise<boolean> => {
  if (prompt === NOTHING) return true;
  return new Promise((resolve, reject) => {
    bus
      .onSignal({ interface: `${SECRET}.Prompt`, member: "Completed" }, ([dismissed]) => resolve(!dismissed))
      .then(() => call(bus, prompt, "Prompt.Prompt", "s", ""))
      .catch(reject);
  });
};

const unlock = async (bus: Bus, path: string): Promise<boolean> => {
  const [, prompt] = await call<[string[], string]>(bus, ROOT, "Service.Unlock", "ao", [path]);
  return confirm(bus, prompt);
};

const lookUp = async (bus: Bus, attributes: Record<string, string>, create: boolean) => {
  // Comes first: GNOME Keyring can crash over a session that is asked for by somebody it hasn't heard of yet.
  const [collection] = await call<[string]>(bus, ROOT, "Service.ReadAlias", "s", "default");
  const [, session] = await call<[unknown, string]>(
    bus,
    ROOT,
    "Service.OpenSession",
    "sv",
    "plain",
    typed("s", ""),
  );

  const [open, locked] = await call<[string[], string[]]>(
    bus,
    ROOT,
    "Service.SearchItems",
    "a{ss}",
    attributes,
  );
  const item: string | undefined = open[0] ?? locked[0];
  if (item) {
    if (!open[0] && !(await unlock(bus, item))) return null;
    const [secret] = await call<[[string, Buffer, Buffer, string]]>(
      bus,
      item,
      "Item.GetSecret",
      "o",
      session,
    );
    const key = Buffer.from(secret[2]);
    if (key.length === KEY_BYTES) return key;
  }
  if (!create) return null;

  if (collection === NOTHING || !(await unlock(bus, collection))) return null;
  const key = randomBytes(KEY_BYTES);
  const properties = {
    [`${SECRET}.Item.Label`]: typed("s", attributes.application),
    [`${SECRET}.Item.Attributes`]: typed("a{ss}", attributes),
  };
  const secret = [session, Buffer.alloc(0), key, "application/octet-stream"];
  const [, prompt] = await call<[string, string]>(
    bus,
    collection,
    "Collection.CreateItem",
    "a{sv}(oayays)b",
    properties,
    secret,
    true,
  );
  return (await confirm(bus, prompt)) ? key : null;
};

/** The key in the desktop's secret store (GNOME Keyring, KWallet), found by the application's name. */
export const createKeyring = (application: string): Keyring => {
  const open = async (create: boolean): Promise<Buffer | null> => {
    const bus = await openBus("session").catch(() => null);
    if (!bus) return null;
    const patience = new AbortController();
    try {
      return await Promise.race([
        lookUp(bus, { application, purpose: "cookies" }, create),
        sleep(PATIENCE_MS, null, { signal: patience.signal }),
      ]);
    } catch {
      return null;
    } finally {
      patience.abort();
      bus.close();
    }
  };
  return { find: () => open(false), findOrCreate: () => open(true) };
};
