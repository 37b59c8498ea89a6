import { expect, test } from "vitest";
import { createSseParser } from "./bot-stream-parser";

const parse = (text: string, chunk = Number.POSITIVE_INFINITY, limits: [number?, number?] = []) => {
  const parser = createSseParser(...limits);
  const bytes = new TextEncoder().encode(text);
  const size = Math.min(chunk, bytes.length);
  return Array.from({ length: Math.ceil(bytes.length / size) }, (_, index) =>
    parser.push(bytes.subarray(index * size, (index + 1) * size)),
  ).flat();
};
const message = (data: string, type = "message", lastEventId = "") => ({ type, data, lastEventId });

test.each([
  ["two lines of data", "data: 一\ndata:二\n\n", [message("一\n二")]],
  [
    "an id that stays",
    "id: 7\nevent: final\ndata: a\n\ndata: b\n\n",
    [message("a", "final", "7"), message("b", "message", "7")],
  ],
  ["comments, unknown fields and empty events", ": x\nretry: 5\nevent: state\n\ndata: a\n\n", [message("a")]],
  ["an event without its end", "data: a\n\ndata: b\n", [message("a")]],
  ["a byte-order mark", "\ufeffdata: a\n\n", [message("a")]],
  ["a field without a value", "data\n\n", [message("")]],
])("reads %s, wherever the bytes are cut and however lines end", (_, text, events) => {
  for (const end of ["\n", "\r\n", "\r"])
    for (const chunk of [1, 2, 3, Number.POSITIVE_INFINITY])
      expect(parse(text.replaceAll("\n", end), chunk)).toEqual(events);
});

test("holds no more than one event may have", () => {
  expect(parse("data: 1234\ndata: 678\n\n", 4, [8])).toEqual([message("1234\n678")]);
  expect(parse("data: 12345678\n\n", 14, [8])).toEqual([message("12345678")]);
  expect(() => parse("data: 1234\ndata: 6789\n\n", 4, [8])).toThrow("event data");
  expect(() => parse(`: ${"x".repeat(20)}`, 4, [8])).toThrow("line");
  expect(() => parse("id: 123\n", 4, [8, 2])).toThrow("event id");
});
