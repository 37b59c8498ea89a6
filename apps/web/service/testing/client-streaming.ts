import type { ApiClient } from "@rurove/api-client/create-client";

/** Sends the text in pieces that respect neither characters nor lines. */
export function clientStreaming(text: string): ApiClient {
  const bytes = new TextEncoder().encode(text);
  const body = new ReadableStream({
    start(controller) {
      for (let at = 0; at < bytes.length; at += 5) controller.enqueue(bytes.slice(at, at + 5));
      controller.close();
    },
  });
  return { stream: async () => new Response(body) } as unknown as ApiClient;
}
