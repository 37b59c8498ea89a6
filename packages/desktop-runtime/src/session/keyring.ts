import { randomBytes } from "node:crypto";
import { Message, type MessageBus, sessionBus, Variant } from "dbus-next";
import { KEY_BYTES, type Keyring } from "./store-keys";

const SERVICE = "org.freedesktop.secrets";
const ROOT = "/org/freedesktop/secrets";
const SECRET = "org.freedesktop.Secret";
/** What the service answers in place of an object path when there is none. */
const NOTHING = "/";
/** Long enough for a member who has to type the keyring's password. */
const PATIENCE_MS = 60_000;

const call = async (bus: MessageBus, path: string, member: string, signature: string, ...body: unknown[]) => {
  const split = member.lastIndexOf(".");
  const reply = await bus.call(
    new Message({
      destination: SERVICE,
      path,
      interface: `${SECRET}.${member.slice(0, split)}`,
      member: member.slice(split + 1),
      signature,
      body,
    }),
  );
  return reply?.body ?? [];
};

/** Asks the member where the service demands it; false when they refuse. */
const confirm = async (bus: MessageBus, prompt: string): Promise<boolean> => {
  if (prompt === NOTHING) return true;
  const dialog = (await bus.getProxyObject(SERVICE, prompt)).getInterface(`${SECRET}.Prompt`);
  const dismissed = new Promise<boolean>((resolve) => dialog.once("Completed", resolve));
  await call(bus, prompt, "Prompt.Prompt", "s", "");
  return !(await dismissed);
};

const unlock = async (bus: MessageBus, path: string): Promise<boolean> => {
  const [, prompt] = await call(bus, ROOT, "Service.Unlock", "ao", [path]);
  return confirm(bus, prompt);
};

const lookUp = async (bus: MessageBus, attributes: Record<string, string>, create: boolean) => {
  const [, session] = await call(bus, ROOT, "Service.OpenSession", "sv", "plain", new Variant("s", ""));

  const [open, locked] = await call(bus, ROOT, "Service.SearchItems", "a{ss}", attributes);
  const item: string | undefined = open[0] ?? locked[0];
  if (item) {
    if (!open[0] && !(await unlock(bus, item))) return null;
    const [secret] = await call(bus, item, "Item.GetSecret", "o", session);
    const key = Buffer.from(secret[2]);
    if (key.length === KEY_BYTES) return key;
  }
  if (!create) return null;

  const [collection] = await call(bus, ROOT, "Service.ReadAlias", "s", "default");
  if (collection === NOTHING || !(await unlock(bus, collection))) return null;
  const key = randomBytes(KEY_BYTES);
  const properties = {
    [`${SECRET}.Item.Label`]: new Variant("s", attributes.application),
    [`${SECRET}.Item.Attributes`]: new Variant("a{ss}", attributes),
  };
  const secret = [session, Buffer.alloc(0), key, "application/octet-stream"];
  const [, prompt] = await call(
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
    if (!process.env.DBUS_SESSION_BUS_ADDRESS) return null;
    const bus = sessionBus();
    let timer: NodeJS.Timeout | undefined;
    try {
      return await Promise.race([
        lookUp(bus, { application, purpose: "cookies" }, create),
        new Promise<null>((resolve) => {
          timer = setTimeout(resolve, PATIENCE_MS, null);
        }),
        // A bus that nobody listens to for errors would end the process.
        new Promise<null>((resolve) => bus.on("error", () => resolve(null))),
      ]);
    } catch {
      return null;
    } finally {
      clearTimeout(timer);
      bus.disconnect();
    }
  };
  return { find: () => open(false), findOrCreate: () => open(true) };
};
