import { describe, expect, it, vi } from "vitest";
import { ApiClientError, type ApiFetch, createApiClient } from "./create-client";

function clientAnswering(body: BodyInit | null, init?: ResponseInit) {
  const fetch = vi.fn<ApiFetch>(async () => new Response(body, init));
  const client = createApiClient({ baseUrl: "https://service.example/base//", fetch });
  const sent = () => {
    const [url, { method, headers, body }] = fetch.mock.calls[0] as Parameters<ApiFetch>;
    return { url, method, headers, body };
  };
  return { client, fetch, sent };
}

describe("requests", () => {
  it("joins base and path with one slash and sends cookies and a deadline", async () => {
    const { client, fetch, sent } = clientAnswering("{}");
    await client.get("api/v1/items");
    expect(sent()).toMatchObject({ url: "https://service.example/base/api/v1/items", body: undefined });
    expect(fetch.mock.calls[0]?.[1]).toMatchObject({
      credentials: "include",
      signal: expect.any(AbortSignal),
    });
  });

  it("sends neither body nor content type without a value", async () => {
    for (const call of ["post", "patch", "delete"] as const) {
      const { client, sent } = clientAnswering("{}");
      await client[call]("/x");
      expect(sent()).toMatchObject({ body: undefined, headers: undefined });
    }
  });

  it("leaves the content type of form data to the transport", async () => {
    const { client, sent } = clientAnswering("{}");
    const form = new FormData();
    await client.post("/x", form);
    expect(sent().body).toBe(form);
    expect(sent().headers).toBeUndefined();
  });

  it("keeps the binary content type beside the caller's headers", async () => {
    const { client, sent } = clientAnswering("{}");
    await client.putBinary("/x", new Uint8Array([1]), { "X-Audio-Epoch": "2" });
    expect(sent().headers).toEqual({ "content-type": "application/octet-stream", "X-Audio-Epoch": "2" });
  });

  it("ends an unanswered request at its deadline", async () => {
    const client = createApiClient({
      baseUrl: "",
      fetch: (_url, { signal }) =>
        new Promise((_resolve, reject) => {
          signal?.addEventListener("abort", () => reject(signal.reason));
        }),
    });
    const options = { timeoutMs: 5 };
    for (const unanswered of [client.get("/x", options), client.post("/x", {}, options)])
      await expect(unanswered).rejects.toMatchObject({ name: "TimeoutError" });
  });
});

describe("answers", () => {
  it("reads an empty body as an empty object", async () => {
    await expect(clientAnswering(null, { status: 204 }).client.get("/x")).resolves.toEqual({});
    await expect(clientAnswering(" \n").client.get("/x")).resolves.toEqual({});
  });

  const envelope = { error: { code: "stale", message: "Changed meanwhile", details: { revision: 4 } } };
  it.each([
    ["an error envelope", 409, JSON.stringify(envelope), envelope.error],
    ["no envelope", 500, "", { code: "internal_error", message: "Request failed with status 500 ()" }],
    ["JSON that is no object", 500, "null", { code: "internal_error" }],
    ["HTML", 502, "<p>", { code: "internal_error", message: "Non-JSON response from  (status 502)" }],
    ["HTML with a good status", 200, "<p>", { code: "internal_error" }],
  ])("rejects %s", async (_case, status, body, expected) => {
    const failure = clientAnswering(body, { status }).client.get("/x");
    await expect(failure).rejects.toBeInstanceOf(ApiClientError);
    await expect(failure).rejects.toMatchObject({ status, ...expected });
  });

  it("hands out a document only of the expected type", async () => {
    const pdf = { headers: { "content-type": "Application/PDF; charset=binary" } };
    const document = await clientAnswering("%PDF", pdf).client.getBlob("/x", "application/pdf");
    expect(await document.text()).toBe("%PDF");
    await expect(clientAnswering("x", pdf).client.getBlob("/x", "text/markdown")).rejects.toThrow(
      "Unexpected document content type",
    );
  });
});
