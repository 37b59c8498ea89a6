import type { ShareKind } from "@rurove/api-client/resources/shares";
import { expect, test } from "vitest";
import { notShared, shareRecord } from "../testing/share-record";
import { startBlocker } from "./start-blocker";

type Parts = NonNullable<Parameters<typeof shareRecord>[0]>;
type Case = [ShareKind, Parts["settings"], Parts["allowed_options"], ReturnType<typeof startBlocker>];

const nothing = { transcript: false };
test.each<Case>([
  ["meeting", {}, {}, null],
  ["meeting", { audience: "named" }, {}, "needPeople"],
  ["meeting", { audience: "named", recipient_user_ids: ["a"] }, {}, null],
  ["meeting", nothing, {}, "noContent"],
  ["live", nothing, {}, null],
  ["meeting", {}, { sharing_transcript: false }, "blocked"],
  ["live", {}, { sharing_transcript: false }, null],
  ["meeting", {}, { sharing_tenant: false }, "blocked"],
  ["live", { audience: "guest" }, {}, "blocked"],
])("a %s share with %o where %o is allowed: %s", (kind, settings, allowed_options, blocker) => {
  const record = shareRecord({ ...notShared, settings, allowed_options });
  expect(startBlocker(kind, { record, settings: record.settings, passcode: null })).toBe(blocker);
});
