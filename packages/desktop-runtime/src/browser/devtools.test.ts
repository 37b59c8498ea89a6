import { PassThrough } from "node:stream";
import { expect, test } from "vitest";
import { connectDevtools } from "./devtools";

test("a message that is too long is dropped, and those behind it arrive", async () => {
  const input = new PassThrough();
  const { browser } = connectDevtools(input, new PassThrough());
  const heard = new Promise((resolve) => browser.on("Page.loadEventFired", resolve));
  const mebibyte = Buffer.alloc(1 << 20, "a");
  for (let sent = 0; sent < 600; sent += 1) input.write(mebibyte);
  input.write(`\0{"method":"Page.loadEventFired","params":{"timestamp":1}}\0`);
  expect(await heard).toEqual({ timestamp: 1 });
});
