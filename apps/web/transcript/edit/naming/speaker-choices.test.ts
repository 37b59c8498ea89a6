import { expect, test } from "vitest";
import { firstChoice, speakerChoices } from "./speaker-choices";
import { checkSpeakerName } from "./speaker-names";

test.each([
  ["  高橋　結衣 ", "高橋　結衣", null],
  ["👍".repeat(40), "👍".repeat(40), null],
  ["a".repeat(41), "a".repeat(41), "long"],
  ["a\u200Db", "a\u200Db", "characters"],
  ["\u2028", "", "characters"],
])("the name %j", (text, name, problem) => {
  expect(checkSpeakerName(text)).toEqual({ name, problem });
});

const member = (name: string) => ({ id: name, display_name: name, email: `${name}@minato.example` });
const me = member("Yui");
const speaker = (number: number, name: string | null) => ({
  label: { key: `${number}`, number, name },
  count: 1,
});

const choicesFor = (typed: string, { answered = typed, isExpanded = false, everybody = false } = {}) => {
  const users = [me, member("Ryo"), member("Lan"), member("x".repeat(41))];
  return speakerChoices({
    typed,
    query: typed,
    isExpanded,
    others: [speaker(2, "Lan"), speaker(3, null)],
    usedNames: ["Lan"],
    numberText: ({ number }) => `話者 ${number}`,
    options: { me, users, next: null, total: users.length },
    answered,
    everybody: everybody ? users : null,
  });
};
const namesOf = ({ members }: ReturnType<typeof choicesFor>) => members.map(({ name }) => name.slice(0, 3));

test("the members are folded at first; whoever already speaks isn't among them", () => {
  expect([namesOf(choicesFor("")), choicesFor("").more]).toEqual([["Yui"], 2]);
  expect(namesOf(choicesFor("", { isExpanded: true }))).toEqual(["Yui", "Ryo", "xxx"]);
  expect(namesOf(choicesFor("ryo@"))).toEqual(["Ryo"]);
});

test.each([
  ["a name that nobody has", "Marie", {}, "Marie"],
  ["one that may still be found", "Marie", { answered: "" }, undefined],
  ["one that can't be found, since everybody is known", "Marie", { answered: "", everybody: true }, "Marie"],
  ["a member's", "r Y o", {}, undefined],
  ["a speaker's", "LAN", {}, undefined],
])("%s can be added or not", (_, typed, known, added) => {
  expect(choicesFor(typed, known).added?.name).toBe(added);
});

test("Enter takes the first name that can be given", () => {
  expect(firstChoice(choicesFor(""))).toEqual({ to: { key: "2" } });
  expect(firstChoice(choicesFor("xxx"))).toEqual({ to: { name: "xxx" } });
  expect(firstChoice(choicesFor("話者3"))).toEqual({ to: { name: "話者3" } });
});
