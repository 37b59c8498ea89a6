import { describe, expect, test } from "vitest";
import {
  externalUrl,
  isDesktopCapabilities,
  isDesktopConnectorInput,
  isDesktopError,
  isDesktopExternalTarget,
  isDesktopMiniSnapshot,
  isDesktopProtection,
  isDesktopResult,
  isVoid,
} from "./validate";

const ID = "0d000000-0000-4000-8000-000000000001";

test("a record is plain data and nothing else", () => {
  const plain = { reason: null, sessionId: null };
  expect(isDesktopProtection(plain)).toBe(true);
  expect(isDesktopProtection(Object.assign(Object.create(null), plain))).toBe(true);
  const impostors = [
    null,
    [null, null],
    { reason: null },
    { ...plain, extra: 0 },
    { ...plain, [Symbol("hidden")]: 0 },
    Object.defineProperty({ sessionId: null }, "reason", { enumerable: true, get: () => null }),
    Object.assign(Object.create({ inherited: 1 }), plain),
    new Proxy(plain, {
      ownKeys: () => {
        throw new Error("unreadable");
      },
    }),
  ];
  for (const impostor of impostors) expect(isDesktopProtection(impostor)).toBe(false);
});

test.each([
  [{ reason: "recording", sessionId: ID }, true],
  [{ reason: "recording", sessionId: null }, false],
  [{ reason: null, sessionId: ID }, false],
  [{ reason: "unsaved", sessionId: ID }, true],
  [{ reason: "busy", sessionId: null }, true],
])("protection %j: %s", (protection, valid) => expect(isDesktopProtection(protection)).toBe(valid));

test("only Windows has a microphone switch", () => {
  const capabilities = {
    platform: "win32",
    systemAudio: "available",
    miniWindow: true,
    signIn: "available",
    connector: "available",
    lifecycle: "available",
  };
  expect(isDesktopCapabilities(capabilities)).toBe(true);
  expect(isDesktopCapabilities({ ...capabilities, windowsMicSwitch: "app" })).toBe(true);
  expect(isDesktopCapabilities({ ...capabilities, platform: "linux", windowsMicSwitch: "app" })).toBe(false);
});

test.each([
  ["HTTPS://example.com/a?b=c#d", true],
  ["https://example.com/%E4%BA%88", true],
  ["https://user@example.com/", false],
  ["https:///user:password@example.com/", false],
  ["https://example.com/%0d%0aHost:x", false],
  ["https://example.com\\@other.example", false],
  ["https://example.com/100%", false],
  ["file:///etc/passwd", false],
  ["javascript:alert(1)", false],
])("external address %s: %s", (url, valid) => expect(externalUrl(url)).toBe(valid));

test("an external target has exactly the keys of its purpose", () => {
  expect(isDesktopExternalTarget({ purpose: "admin", path: "/ja/org-admin" })).toBe(true);
  expect(isDesktopExternalTarget({ purpose: "microphone-settings" })).toBe(true);
  expect(isDesktopExternalTarget({ purpose: "microphone-settings", url: "https://example.com" })).toBe(false);
  expect(isDesktopExternalTarget({ purpose: "admin", url: "https://example.com" })).toBe(false);
  expect(isDesktopExternalTarget({ purpose: "other", url: "https://example.com" })).toBe(false);
});

test("a connector's account address holds no white space", () => {
  const input = { provider: "jira", address: "a@example.com", label: "", returnPath: "/ja/meetings" };
  expect(isDesktopConnectorInput(input)).toBe(true);
  expect(isDesktopConnectorInput({ ...input, address: "a\u3000b" })).toBe(false);
  expect(isDesktopConnectorInput({ ...input, address: "" })).toBe(false);
});

describe("mini snapshot", () => {
  const turn = { key: "1", speaker: "", text: "a\tb", translated: null };
  const transcript = {
    speakers: ["1", "2"],
    finals: [turn],
    interim: [{ text: "…", speaker: "1" }],
    translationDrafts: [{ id: "d", source: "a", translated: "b", speaker: "1" }],
    translating: true,
    contentMode: "bilingual",
    cardMode: "sentence",
    presentationEpoch: 0,
  };
  const snapshot = {
    sessionId: ID,
    generation: ID,
    revision: 1,
    state: "recording",
    elapsedSeconds: 12.5,
    transcript,
    stopReason: null,
    warning: null,
    unheardSources: ["display", "mic"],
    error: null,
  };
  const silence = { kind: "silence", remainingMinutes: 3 };
  const pause = { kind: "pause", pausedMinutes: 25, remainingMinutes: 5 };

  test.each([
    [{}, true],
    [{ serviceStopped: false }, true],
    [{ state: "stopped", stopReason: "silence" }, true],
    [{ state: "stopped", serviceStopped: true }, true],
    [{ state: "stopped" }, false],
    [{ stopReason: "user" }, false],
    [{ serviceStopped: true }, false],
    [{ warning: silence }, true],
    [{ warning: silence, state: "paused" }, false],
    [{ warning: pause, state: "paused" }, true],
    [{ warning: pause }, false],
    [{ elapsedSeconds: -1 }, false],
    [{ elapsedSeconds: Number.NaN }, false],
    [{ unheardSources: ["mic", "display"] }, false],
    [{ transcript: { ...transcript, speakers: ["1", "1"] } }, false],
    [{ transcript: { ...transcript, speakers: [" "] } }, false],
    [{ transcript: { ...transcript, finals: [{ ...turn, text: "a\nb" }] } }, false],
    [{ transcript: { ...transcript, finals: [{ ...turn, boundaryReason: "auto_renew" }] } }, true],
    [{ transcript: { ...transcript, finals: [{ ...turn, boundaryReason: "other" }] } }, false],
    [{ transcript: { ...transcript, finals: Array(61).fill(turn) } }, false],
    [{ transcript: { ...transcript, finals: Array(2) } }, false],
  ])("%j: %s", (change, valid) => expect(isDesktopMiniSnapshot({ ...snapshot, ...change })).toBe(valid));
});

test("results are an envelope with a value or a known error", () => {
  const error = {
    code: "operation_busy",
    message: "Desktop operation failed: operation_busy",
    retryable: true,
  };
  expect(isDesktopResult({ ok: true, value: null }, isVoid)).toBe(true);
  expect(isDesktopResult({ ok: false, error }, isVoid)).toBe(true);
  expect(isDesktopResult({ ok: true, value: 5 }, isVoid)).toBe(false);
  expect(isDesktopResult({ ok: 1, value: null }, isVoid)).toBe(false);
  expect(isDesktopResult({ ok: true, value: null, more: 0 }, isVoid)).toBe(false);
  expect(isDesktopError({ ...error, code: "internal_error" })).toBe(false);
  expect(isDesktopError({ ...error, message: " " })).toBe(false);
});
