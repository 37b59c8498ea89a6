import { expect, it } from "vitest";
import { describeDesktopAuthError } from "./describe-desktop-auth-error";
import { signInCopyFor } from "./sign-in-copy";

const japanese = signInCopyFor("ja");

it.each([
  [undefined, /約\s1\s分後/],
  [59, /約\s1\s分後/],
  [840, /約\s14\s分後/],
  [3600, /約\s1\s時間後/],
  [3660, /約\s1\s時間\s1\s分後/],
])("tells how long a lock of %s seconds lasts", (retryAfterSeconds, expected) => {
  const problem = describeDesktopAuthError(japanese, { code: "login_locked", retryAfterSeconds }, "login");
  expect(problem).toMatchObject({ locked: true, code: null });
  expect(problem?.body).toMatch(expected);
});

it("explains one code by what the member was doing", () => {
  const bodies = (["login", "org"] as const).map(
    (operation) => describeDesktopAuthError(japanese, { code: "permission_denied" }, operation)?.body,
  );
  expect(bodies).toEqual([japanese.auth("signInBlocked"), japanese.desktop("orgDenied")]);
});

it("says nothing about what the member gave up", () => {
  expect(describeDesktopAuthError(japanese, { code: "superseded" }, "login")).toBeNull();
});
