import { mkdir, mkdtemp, readdir, readFile, rm, stat } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import type { Cookie } from "electron";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { createCookieStoreFile } from "./cookie-store-file";
import { Cookies } from "./cookies";
import { createStoreKeys, type Keyring } from "./store-keys";

const SERVICE = "https://service.example/";

let directory: string;
beforeEach(async () => {
  directory = await mkdtemp(join(tmpdir(), "cookies-"));
});
afterEach(() => rm(directory, { recursive: true }));

const noKeyring: Keyring = { find: async () => null, findOrCreate: async () => null };
const stored = (keyring = noKeyring) =>
  new Cookies(
    createCookieStoreFile(join(directory, "jar"), createStoreKeys(keyring, join(directory, "key"))),
  );
const ticket = (value: string, lifetimeSeconds = 3600) => ({
  url: SERVICE,
  name: "ticket",
  value,
  httpOnly: true,
  secure: true,
  expirationDate: Date.now() / 1000 + lifetimeSeconds,
});

const changesOf = (cookies: Cookies) => {
  const changes: string[] = [];
  cookies.on("changed", (_event, cookie: Cookie, cause: string, removed: boolean) =>
    changes.push(`${removed ? "-" : "+"}${cookie.value} ${cause}`),
  );
  return changes;
};

test("changes are told in order, whoever makes them", async () => {
  const cookies = new Cookies(null);
  const changes = changesOf(cookies);
  await cookies.set(ticket("a"));
  cookies.storeResponse(SERVICE, ["ticket=b; Path=/; Max-Age=60"]);
  await cookies.remove(SERVICE, "ticket");
  await cookies.set(ticket("c"));
  cookies.storeResponse(SERVICE, ["ticket=; Path=/; Max-Age=0"]);
  expect(changes).toEqual([
    "+a inserted",
    "-a overwrite",
    "+b inserted",
    "-b explicit",
    "+c inserted",
    "-c expired-overwrite",
  ]);
});

test("a lifetime counts from when the cookie was set, however often it is used", async () => {
  vi.useFakeTimers({ toFake: ["Date"] });
  try {
    const cookies = new Cookies(null);
    cookies.storeResponse(SERVICE, ["ticket=a; Path=/; Max-Age=60"]);
    vi.advanceTimersByTime(40_000);
    expect(await cookies.headerFor(SERVICE)).toBe("ticket=a");
    vi.advanceTimersByTime(40_000);
    expect(await cookies.headerFor(SERVICE)).toBe("");
  } finally {
    vi.useRealTimers();
  }
});

test("the next start finds the lasting cookies, and the disk shows none of them", async () => {
  const first = stored();
  await first.set(ticket("a-very-secret-value"));
  await first.set({ url: SERVICE, name: "until-quit", value: "b" });
  await first.flushStore();

  for (const name of await readdir(directory)) {
    expect(await readFile(join(directory, name), "latin1")).not.toContain("secret");
    expect((await stat(join(directory, name))).mode & 0o077).toBe(0);
  }
  const [cookie, ...others] = await stored().get({ url: SERVICE });
  expect(others).toEqual([]);
  expect(cookie).toMatchObject({
    name: "ticket",
    value: "a-very-secret-value",
    hostOnly: true,
    httpOnly: true,
    secure: true,
    sameSite: "lax",
    path: "/",
  });
});

test("a jar sealed with the keyring's key is closed without the keyring, and the next ticket replaces it", async () => {
  const key = Buffer.alloc(32, 7);
  const keyring: Keyring = { find: async () => key, findOrCreate: async () => key };
  const first = stored(keyring);
  await first.set(ticket("a"));
  await first.flushStore();
  expect(await stored(keyring).get({})).toHaveLength(1);

  const locked = stored();
  expect(await locked.get({})).toEqual([]);
  await locked.set(ticket("b"));
  await locked.flushStore();
  expect(await stored().get({})).toMatchObject([{ value: "b" }]);
});

test("what another version has saved otherwise costs only itself, and nobody the way to sign in", async () => {
  const file = createCookieStoreFile(
    join(directory, "jar"),
    createStoreKeys(noKeyring, join(directory, "key")),
  );
  const kept = { key: "ticket", value: "a", domain: "service.example", path: "/", expires: "2999-01-01" };
  await file.write(JSON.stringify({ cookies: [null, { ...kept, key: "other", expires: "later" }, kept] }));
  expect(await stored().headerFor(SERVICE)).toBe("ticket=a");

  await file.write('{"tickets":[]}');
  const cookies = stored();
  expect(await cookies.get({})).toEqual([]);
  await cookies.set(ticket("b"));
  await cookies.flushStore();
  expect(await stored().headerFor(SERVICE)).toBe("ticket=b");
});

test("a removed ticket does not come back when the removal could not be written", async () => {
  const cookies = stored();
  await cookies.set(ticket("a"));
  await cookies.flushStore();
  // In the way of the file that is written before it takes the old one's place.
  await mkdir(join(directory, "jar.new"));
  await cookies.remove(SERVICE, "ticket");
  await cookies.flushStore();
  expect(await readdir(directory)).toEqual(["jar.new", "key"]);
});
