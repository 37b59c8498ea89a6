// @vitest-environment node
import { expect, it, vi } from "vitest";
import { createShareClient } from "./create-share-client";

it("shows the share token to nobody but the shared meetings", async () => {
  const fetch = vi.fn(async (_url: string, _init: RequestInit) => new Response("{}"));
  const client = createShareClient({ baseUrl: "", token: "secret", fetch });
  await client.get("/api/v1/shared-meetings/1/gate");
  expect(new Headers(fetch.mock.calls[0]?.[1].headers).get("x-meeting-share")).toBe("secret");
  await expect(client.get("/api/v1/auth/me")).rejects.toThrow("only supports shared meeting routes");
  await expect(client.get("/api/v1/shared-meetings/../auth/me")).rejects.toThrow();
  expect(fetch).toHaveBeenCalledTimes(1);
});
