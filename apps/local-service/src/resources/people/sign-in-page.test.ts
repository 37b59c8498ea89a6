import { expect, test } from "vitest";
import { EXAMPLE_PASSWORD } from "../../example/accounts";
import { useLocalService } from "../../testing";

const service = useLocalService();

const submit = (password: string, origin = service.origin()) =>
  fetch(`${service.origin()}/ja/login`, {
    method: "POST",
    headers: { origin },
    body: new URLSearchParams({ email: "misaki.sato@komorebi.example", password }),
  });

test("members sign in on the page, and no other site can do it for them", async () => {
  const wrong = await submit("wrong");
  expect([wrong.status, wrong.headers.get("set-cookie")]).toEqual([401, null]);
  expect(await wrong.text()).toContain("misaki.sato@komorebi.example");
  expect((await submit(EXAMPLE_PASSWORD, "https://evil.example")).status).toBe(403);
  const right = await submit(EXAMPLE_PASSWORD);
  const cookie = right.headers.get("set-cookie")?.split(";")[0] ?? "";
  expect((await service.anonymous("GET", "auth/me", undefined, { cookie })).status).toBe(200);
});
