import { expect, test } from "vitest";
import { createPacker } from "./packing";

const packer = createPacker(
  {
    encode: (bytes) => Buffer.from(bytes).toString("base64"),
    decode: (text) => new Uint8Array(Buffer.from(text, "base64")),
  },
  {} as never,
);

test("a record arrives as the platform itself would copy it", () => {
  const record = {
    none: undefined,
    numbers: [Number.NaN, Number.NEGATIVE_INFINITY, 12n],
    at: new Date(0),
    never: new Date(Number.NaN),
    bytes: new Uint8Array([1, 2]),
    speakers: new Map([["a", new Set([new Date(1), undefined])]]),
    __proto__: null,
  };
  let copy: unknown;
  packer.open(
    JSON.parse(JSON.stringify(packer.pack(record))),
    (value) => {
      copy = value;
    },
    () => {},
  );
  expect(copy).toEqual({ ...structuredClone(record) });
});

test.each([
  ["a function", () => {}],
  ["a symbol", Symbol("a")],
])("%s cannot be sent", (_, value) => {
  expect(() => packer.pack({ value })).toThrow("could not be cloned");
});
