import type { MinutesTemplate } from "@rurove/api-client/resources/templates";
import { expect, test } from "vitest";
import { foldedCards, initiallyKept, templateCards } from "./template-cards";

const own = (count: number) =>
  Array.from({ length: count }, (_, id) => ({ id: String(id) }) as MinutesTemplate);

test.each<[own: number, used: string[], folded: number]>([
  [6, [], 0],
  [7, [], 2],
  [8, ["personal:7"], 2],
  [7, ["personal:6"], 0],
])("of %i templates, with %j in use, %i are folded away", (count, used, folded) => {
  const cards = templateCards({ org_templates: own(3), presets: [] } as never, own(count), String);
  expect(foldedCards(cards, [...initiallyKept(own(count)), ...used])).toHaveLength(folded);
});
