import { expect, test } from "vitest";
import { isDesktopProtection } from "./lifecycle";

const ID = "0d000000-0000-4000-8000-000000000001";

test.each([
  [{ reason: "recording", sessionId: ID }, true],
  [{ reason: "recording", sessionId: null }, false],
  [{ reason: null, sessionId: ID }, false],
  [{ reason: "unsaved", sessionId: ID }, true],
  [{ reason: "busy", sessionId: null }, true],
])("protection %j: %s", (protection, valid) => expect(isDesktopProtection(protection)).toBe(valid));
