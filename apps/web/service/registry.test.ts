import type { ApiClient } from "@rurove/api-client/create-client";
import { expect, test, vi } from "vitest";
import { endSession, ofMember, ofSession } from "../lib/of-session";
import { registerApiClient } from "./registry";

const signIn = (member: string | null): ApiClient => {
  const client = {} as ApiClient;
  const [userId = "", orgId = ""] = member?.split(" ") ?? [];
  registerApiClient(client, member === null ? null : { userId, orgId });
  return client;
};

test.each([
  ["another member", "misaki a", "daichi a", { session: "", member: "" }],
  ["the same one in another organisation", "misaki a", "misaki b", { session: "", member: "" }],
  ["the same one after a lost session", "misaki a", "misaki a", { session: "", member: "typed" }],
  ["somebody whom nobody knows", null, null, { session: "", member: "" }],
])("%s finds what is theirs", (_, first, next, found) => {
  const ofOneSession = ofSession(() => ({ text: "" }));
  const ofOneMember = ofMember(() => ({ text: "" }));
  const left = signIn(first);
  ofOneSession().text = "typed";
  ofOneMember().text = "typed";
  signIn(next);
  expect({ session: ofOneSession().text, member: ofOneMember().text }).toEqual(found);
  // Who still works for the last session goes on with its own.
  expect(ofOneSession(left).text).toBe("typed");
});

test("what doesn't stop by itself ends with its own session", () => {
  const end = vi.fn();
  const names = ["first", "second"];
  const timer = ofSession(() => names.shift(), end);
  const [first, second] = [signIn("misaki a"), signIn("daichi a")];
  timer(first);
  timer(second);
  endSession(first);
  endSession(first);
  expect(end.mock.calls).toEqual([["first"]]);
});
