import { type ApiClient, ApiClientError } from "@rurove/api-client/create-client";
import { listItems } from "@rurove/api-client/resources/items";
import { screen, within } from "@testing-library/react";
import { beforeEach, expect, test } from "vitest";
import { createTranslator } from "../messages/create-translator";
import { registerApiClient } from "../service/registry";
import { useAnswer } from "../service/use-answer";
import { renderKit } from "../ui/testing/render-kit";
import { SaveItemToggle } from "./save-item-toggle";

const t = createTranslator("ja", "common.savedItems");
const ITEMS = Array.from({ length: 50 }, (_, index) => `item-${index}`);

/** A service that keeps which items are saved, and how many requests it had at the same time */
let service: { saved: Set<string>; memo: string | null; isDown: boolean; most: number };

beforeEach(() => {
  service = { saved: new Set(), memo: null, isDown: false, most: 0 };
  let running = 0;
  const answer = async (act: () => object) => {
    service.most = Math.max(service.most, ++running);
    await new Promise((done) => setTimeout(done));
    running--;
    if (service.isDown) throw new ApiClientError(500, "internal_error", "");
    return act();
  };
  const idIn = (path: string) => path.split("/").at(-2) ?? "";
  registerApiClient({
    get: async () => ({ items: ITEMS.map((id) => ({ id, saved: service.saved.has(id) })) }),
    put: (path: string) => answer(() => ({ saved: service.saved.add(idIn(path)).size > 0 })),
    delete: (path: string) =>
      answer(() => {
        if (service.memo && !path.includes("confirm=true"))
          throw new ApiClientError(409, "conflict", "", {
            message_key: "saved_item_has_follow_up",
            memo: service.memo,
            due_on: null,
          });
        service.saved.delete(idIn(path));
        return { saved: false };
      }),
  } as unknown as ApiClient);
});

function List() {
  const { data } = useAnswer(listItems, {});
  return data?.items.map(({ id, saved }) => (
    <SaveItemToggle key={id} title="Item" itemId={id} isSaved={saved} />
  ));
}

const open = async () => {
  const { user } = renderKit(<List />);
  const toggles = await screen.findAllByRole("button", { name: t("save") });
  return { user, toggles, first: toggles[0] as HTMLElement };
};

test("fifty pressed at once are saved, a few at a time", async () => {
  const { toggles } = await open();
  for (const toggle of toggles) toggle.click();
  await expect.poll(() => screen.queryAllByRole("button", { name: t("savedName") })).toHaveLength(50);
  expect(service.saved.size).toBe(50);
  expect(service.most).toBeLessThan(10);
});

test("an entry with a memo goes only after the member has seen what he loses", async () => {
  service.saved.add("item-0");
  service.memo = "経理に電話";
  const { user } = renderKit(<List />);
  const saved = await screen.findByRole("button", { name: t("savedName") });
  await user.click(saved);
  const question = await screen.findByRole("dialog", { name: t("confirm.title") });
  expect(within(question).getByText("経理に電話")).toBeTruthy();
  await user.click(within(question).getByRole("button", { name: t("confirm.cancel") }));
  expect(service.saved.size).toBe(1);
  await user.click(saved);
  await user.click(await screen.findByRole("button", { name: t("confirm.remove") }));
  await expect.poll(() => service.saved.size).toBe(0);
  await expect.poll(() => screen.queryByRole("button", { name: t("savedName") })).toBeNull();
});

test("what could not be saved isn't shown as saved, and the next press tries again", async () => {
  const { user, first } = await open();
  service.isDown = true;
  await user.click(first);
  expect((await screen.findByRole("alert")).textContent).toBe(t("error"));
  expect(first.getAttribute("aria-pressed")).toBe("false");
  service.isDown = false;
  await user.click(first);
  await expect.poll(() => first.getAttribute("aria-pressed")).toBe("true");
});
