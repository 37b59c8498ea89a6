import { randomBytes, scryptSync, timingSafeEqual } from "node:crypto";

/** What a guess costs, as the `N` of scrypt. */
const COST = 2 ** 14;

const digest = (password: string, salt: string, cost: number) => scryptSync(password, salt, 32, { N: cost });

export function hashPassword(password: string, cost = COST): string {
  const salt = randomBytes(16).toString("hex");
  return `${salt}.${digest(password, salt, cost).toString("hex")}.${cost}`;
}

/** For a password that can be read in the example data: nobody has to guess it, and tests use it all the time. */
export const hashExamplePassword = (password: string): string => hashPassword(password, 2);

export function isPassword(password: string, hash: string): boolean {
  const [salt = "", wanted = "", cost = COST] = hash.split(".");
  return timingSafeEqual(digest(password, salt, Number(cost)), Buffer.from(wanted, "hex"));
}

export type GuessableRule = "repeated" | "sequence" | "account" | "same_as_current";

const RUNS = ["01234567890", "abcdefghijklmnopqrstuvwxyz", "qwertyuiop", "asdfghjkl", "zxcvbnm"];
const NEIGHBOURS = new Set(
  RUNS.flatMap((run) =>
    [...run].slice(1).flatMap((letter, index) => [`${run[index]}${letter}`, `${letter}${run[index]}`]),
  ),
);

/** Why a password is one of the first that somebody would try, or null. */
export function guessableRule(password: string, { email }: { email: string }): GuessableRule | null {
  const typed = password.toLowerCase();
  if (/^(.+?)\1+$/u.test(typed)) return "repeated";
  if ([...typed].every((letter, index) => index === 0 || NEIGHBOURS.has(`${typed[index - 1]}${letter}`))) {
    return "sequence";
  }
  const letters = (text = "") => text.replace(/[^a-z]/g, "");
  return [letters(email.toLowerCase().split("@")[0]), "rurove"].includes(letters(typed)) ? "account" : null;
}
