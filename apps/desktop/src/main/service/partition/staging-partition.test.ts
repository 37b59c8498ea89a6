import type { RequestListener, ServerResponse } from "node:http";
import { expect, test, vi } from "vitest";
import { serve } from "../../../testing/serve";
import { openStaging } from "./staging-partition";

vi.mock("electron", () => import("../../../testing/partitions"));

const stage = async (answer: RequestListener) => {
  const origin = await serve(answer);
  return { origin, staging: openStaging(origin) };
};

const TICKET = "meeting_session=a; Path=/; HttpOnly; SameSite=Lax; Max-Age=60";

test("a ticket goes into the jar and to nobody else", async () => {
  const { origin, staging } = await stage((_request, response) => {
    response.writeHead(200, { "Set-Cookie": [TICKET, "other=b"], "X-Request-Id": "1" });
    response.end("{}");
  });
  const response = await staging.channel.fetch(`${origin}/login`, { method: "POST", body: "{}" });
  expect([...response.headers.keys()]).toContain("x-request-id");
  expect([...response.headers.keys()]).not.toContain("set-cookie");
  expect((await staging.channel.jar.get())?.value).toBe("a");
  await staging.cleanup();
  await expect(staging.channel.jar.get()).rejects.toThrow("revoked");
});

test("never follows a redirect", async () => {
  const { origin, staging } = await stage((_request, response) => {
    response.writeHead(302, { location: "/elsewhere" });
    response.end();
  });
  await expect(staging.channel.fetch(origin, {})).rejects.toThrow("Unexpected redirect");
  const { status, headers } = await staging.channel.fetch(origin, { redirect: "manual" });
  expect([status, headers.get("location")]).toEqual([302, `${origin}/elsewhere`]);
  await staging.cleanup();
});

test("what a revoked sign-in still has to say is said, and leaves no ticket", async () => {
  const held: ServerResponse[] = [];
  const { origin, staging } = await stage((_request, response) => {
    held.push(response);
  });
  const answer = staging.job(({ fetch }) => fetch(`${origin}/cancel`, { method: "DELETE" }));
  await vi.waitFor(() => expect(held).toHaveLength(1));
  staging.revoke();
  let cleaned = false;
  const cleanup = staging.cleanup().then(() => {
    cleaned = true;
  });
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(cleaned).toBe(false);
  expect(staging.job(async () => {})).toBeNull();

  held[0]?.writeHead(200, { "Set-Cookie": TICKET }).end();
  expect((await answer)?.status).toBe(200);
  await cleanup;
});
