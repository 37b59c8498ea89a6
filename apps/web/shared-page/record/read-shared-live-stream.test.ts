// @vitest-environment node
import { expect, it } from "vitest";
import { clientStreaming } from "../../service/testing/client-streaming";
import { readSharedLiveStream } from "./read-shared-live-stream";

it("follows a shared meeting to its end", async () => {
  const heard: unknown[] = [];
  const client = clientStreaming(
    'event: ready\ndata: {}\n\n: still here\n\nevent: segments\n\nevent: segments\ndata: {"segments":["予算"]}\n\nevent: end\n\nevent: draft\ndata: {}\n\n',
  );
  await readSharedLiveStream(
    client,
    "id",
    {
      onReady: () => heard.push("ready"),
      onSegments: (segments) => heard.push(segments),
      onDraft: (draft) => heard.push(draft),
    },
    new AbortController().signal,
  );
  expect(heard).toEqual(["ready", ["予算"]]);
});
