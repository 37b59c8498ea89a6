import { expect, test } from "vitest";
import { checkSettings } from "./built-settings";

test.each([
  ["RUROVE_SERVICE", "https://app.example.com:8443", true],
  ["RUROVE_SERVICE", "", true],
  ["RUROVE_SERVICE", "https://app.example.com/", false],
  ["RUROVE_SERVICE", "http://app.example.com", false],
  ["RUROVE_SERVICE", "app.example.com", false],
  ["RUROVE_SPEECH", "wss://speech.example.com", true],
  ["RUROVE_SPEECH", "https://speech.example.com", false],
  ["RUROVE_STORAGE", "https://storage.example.com", false],
  ["RUROVE_SUPPORT", "support@example.com\nDepends: other", false],
  ["RUROVE_CHANNEL", "nightly", false],
])("a build for %s=%j: %s", (name, value, isMade) => {
  const check = () => checkSettings({ [name]: value });
  if (isMade) expect(check).not.toThrow();
  else expect(check).toThrow(`${name} is "${value}", but has to be written like this: `);
});
