import { expect, test } from "vitest";
import { storedOption, storedSwitch, storedTicks } from "./stored-choice";

const size = storedOption("drovemark:sessions:page-size:v1", [10, 20, 50], 20);
const names = storedSwitch("dk.share.speakerNames", true, { on: "shown", off: "hidden" });
const parts = storedTicks("dk.sendTo.driveContents", { minutes: true, audio: false });

test.each([
  ["an option that has gone", size, "25", 20],
  ["a word of another version", names, "initials", true],
  ["a part that wasn't there yet", parts, '{"minutes":false}', { minutes: false, audio: false }],
  ["a part that isn't there any more", parts, '{"audio":true,"video":true}', { minutes: true, audio: true }],
  ["a part of another kind", parts, '{"minutes":"long","audio":true}', { minutes: true, audio: true }],
  ["what is no JSON", parts, "{", { minutes: true, audio: false }],
  ["another kind of JSON", parts, "null", { minutes: true, audio: false }],
])("%s costs only itself", (_, choice, stored, value) => {
  expect(choice.read(stored)).toEqual(value);
});
