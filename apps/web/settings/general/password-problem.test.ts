import { expect, it } from "vitest";
import { passwordProblem } from "./password-problem";

it.each([
  ["aaaaaaab", "repeated"],
  ["abababab", "repeated"],
  ["kitkitkit", "repeated"],
  ["abcabcab", null],
  ["12345678", "sequence"],
  ["98765432", "sequence"],
  ["qwertyui", "sequence"],
  ["1qaz2wsx", "sequence"],
  ["zse4xdr5", "sequence"],
  ["5678901234", "sequence"],
  ["abcdef321", "sequence"],
  ["abcxyz12", null],
  ["ａｂｃｄｅｆｇｈ", "sequence"],
  ["abcdef🙂", "short"],
  ["abcdef🙂🙂", null],
  ["ßßßßßßßß", null],
  ["a".repeat(129), null],
])("%s: %s", (password, problem) => {
  expect(passwordProblem(password)).toBe(problem);
});
