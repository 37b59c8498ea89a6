import { beforeEach, expect, test } from "vitest";
import { newJar, ticket } from "../../../testing/tickets";
import { replaceTicket } from "./replace-ticket";
import type { TicketJar } from "./ticket-jar";

let jar: TicketJar;
beforeEach(async () => {
  jar = newJar().jar;
  await jar.set(ticket("old"));
});

const held = async () => (await jar.get())?.value;
const swap = { expected: ticket("old"), next: ticket("new"), check() {} };

test("replaces and removes the ticket that is expected", async () => {
  await replaceTicket(jar, swap);
  expect(await held()).toBe("new");
  await replaceTicket(jar, { ...swap, expected: ticket("new"), next: null });
  expect(await held()).toBeUndefined();
});

test("leaves another ticket than the expected one alone", async () => {
  await jar.set(ticket("other"));
  await expect(replaceTicket(jar, swap)).rejects.toThrow("moved");
  expect(await held()).toBe("other");
});

test("puts the old ticket back when the new one is not proven", async () => {
  const prove = () => Promise.reject(new Error("doubt"));
  await expect(replaceTicket(jar, { ...swap, prove })).rejects.toThrow("doubt");
  expect(await held()).toBe("old");
});

test("notices a ticket that it has displaced, and puts that one back", async () => {
  const { set } = jar;
  jar.set = async (next) => {
    jar.set = set;
    await set(ticket("other"));
    await set(next);
  };
  await expect(replaceTicket(jar, swap)).rejects.toThrow("moved");
  expect(await held()).toBe("other");
});

test("does not undo what somebody else has written since", async () => {
  const prove = () => jar.set(ticket("other"));
  await expect(replaceTicket(jar, { ...swap, prove })).rejects.toThrow("moved");
  expect(await held()).toBe("other");
});

test("does not sign anybody in again once the shell is gone", async () => {
  const prove = () => Promise.reject(new Error("doubt"));
  await expect(replaceTicket(jar, { ...swap, next: null, prove, abandoned: () => true })).rejects.toThrow(
    "doubt",
  );
  expect(await held()).toBeUndefined();
});
