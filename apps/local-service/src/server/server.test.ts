import { once } from "node:events";
import { mkdtemp, rm } from "node:fs/promises";
import { request } from "node:http";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { beforeEach, expect, test } from "vitest";
import { startLocalService } from "../start-local-service";
import { useLocalService } from "../testing";

const service = useLocalService();
beforeEach(() => service.control("reset"));

const failure = (code: string) => ({ error: expect.objectContaining({ code, message: expect.any(String) }) });

test.each([
  ["an unknown path", "GET", "nothing/here", undefined, 404, "not_found"],
  ["a path that no screen uses", "GET", "org/recording-policy", undefined, 404, "not_found"],
  ["an unknown record", "GET", "projects/0c000000-0000-4000-8000-00000000ffff", undefined, 404, "not_found"],
  ["a malformed value", "PATCH", "me/recording-preference", { enabled: "yes" }, 422, "validation_error"],
  ["a body that is no JSON", "POST", "projects", new TextEncoder().encode("{"), 422, "validation_error"],
])("%s is answered by the error envelope", async (_, method, path, body, status, code) => {
  const yumi = await service.signIn("yumi.tanaka");
  expect(await yumi(method, path, body)).toMatchObject({ status, body: failure(code) });
  expect(await service.anonymous(method, path, body)).toMatchObject({
    status: 401,
    body: failure("unauthorized"),
  });
});

test("the levers answer no page of another site", async () => {
  const answerTo = async (headers: Record<string, string>) => {
    // Unlike `fetch`, it lets us say which host we mean.
    const lever = request(`${service.origin()}/_control/fault`, { method: "DELETE", headers }).end();
    const [answer] = await once(lever, "response");
    answer.resume();
    return answer.statusCode;
  };
  expect(await answerTo({ origin: "https://evil.example" })).toBe(403);
  expect(await answerTo({ host: "evil.example" })).toBe(403);
  expect(await answerTo({ origin: service.origin() })).toBe(200);
});

test("faults refuse, and lose answers of requests that were carried out", async () => {
  const misaki = await service.signIn("misaki.sato");
  const rename = (color: string) =>
    misaki("PUT", "projects/0c000000-0000-4000-8000-000000000002/color", { color });
  const path = "projects/*/color";
  await service.control("fault", { path, status: 409, message_key: "x.y" });
  expect((await rename("red")).body.error).toMatchObject({ code: "x.y", details: { message_key: "x.y" } });
  await service.control("fault", { method: "put", path, cut: "after" });
  await expect(rename("green")).rejects.toThrow();
  const folder = await misaki("GET", "projects/0c000000-0000-4000-8000-000000000002");
  expect(folder.body.color).toBe("green");
});

test("faults can wait for one kind of body, and lay other values over good answers", async () => {
  const misaki = await service.signIn("misaki.sato");
  await service.control("fault", { path: "projects", body: { name: "総務" }, status: 503 });
  expect((await misaki("POST", "projects", { name: "広報" })).status).toBe(200);
  expect((await misaki("POST", "projects", { name: "総務" })).status).toBe(503);

  const path = "sessions/new-context";
  const usual = (await misaki("GET", path)).body;
  await service.control("fault", { path, times: 9, answer: { capabilities: { translation: false } } });
  const changed = { ...usual, capabilities: { ...usual.capabilities, translation: false } };
  expect((await misaki("GET", path)).body).toEqual(changed);
  const answer = { can_create: false, projects: { session_count: 0 } };
  await service.control("fault", { path: "projects", answer });
  const { can_create, projects } = (await misaki("GET", "projects")).body;
  expect([can_create, projects.length > 5, projects[3]]).toEqual([
    false,
    true,
    expect.objectContaining({ session_count: 0, name: expect.any(String) }),
  ]);
  await service.anonymous("DELETE", "/_control/fault");
  expect((await misaki("GET", path)).body).toEqual(usual);
});

test("a session can be ended and handed to somebody else from outside", async () => {
  const misaki = await service.signIn("misaki.sato");
  const email = "misaki.sato@komorebi.example";
  await service.control("session", { email, do: "become", as: "kenta.suzuki@komorebi.example" });
  const cookie = (await misaki("GET", "projects")).headers.get("set-cookie")?.split(";")[0] ?? "";
  const me = await service.anonymous("GET", "auth/profile", undefined, { cookie });
  expect(me.body.display_name).toBe("鈴木 健太");
  await service.control("session", { email, do: "expire" });
  expect((await misaki("GET", "projects")).status).toBe(401);
});

test("everything survives a restart, unless it is started fresh", async () => {
  const dataFolder = await mkdtemp(join(tmpdir(), "local-service-"));
  const foldersAfter = async (fresh: boolean, create?: string) => {
    const { origin, close } = await startLocalService({ port: 0, dataFolder, fresh });
    const login = await fetch(`${origin}/api/v1/auth/login`, {
      method: "POST",
      body: JSON.stringify({ email: "yumi.tanaka@komorebi.example", password: "hikari-no-mado-28" }),
    });
    const headers = { cookie: login.headers.get("set-cookie")?.split(";")[0] ?? "" };
    const url = `${origin}/api/v1/projects`;
    if (create) await fetch(url, { method: "POST", headers, body: JSON.stringify({ name: create }) });
    const { projects } = (await (await fetch(url, { headers })).json()) as { projects: { name: string }[] };
    await close();
    return projects.map(({ name }) => name);
  };
  const first = await foldersAfter(false, "総務");
  expect(first).toContain("総務");
  expect(await foldersAfter(false)).toEqual(first);
  expect(await foldersAfter(true)).not.toContain("総務");
  await rm(dataFolder, { recursive: true });
});
