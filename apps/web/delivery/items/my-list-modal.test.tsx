import { type ApiClient, ApiClientError } from "@rurove/api-client/create-client";
import type { ExternalActionItem } from "@rurove/api-client/resources/external-actions";
import { screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { createTranslator } from "../../messages/create-translator";
import { registerApiClient } from "../../service/registry";
import { renderKit } from "../../ui/testing/render-kit";
import { MyListModal } from "./my-list-modal";

const t = createTranslator("ja", "connectors.sendTo.myListModal");
const ITEMS = Array.from({ length: 251 }, (_, index) => ({
  id: `item-${index}`,
  type: "task",
  title: `${index}`,
  saved: index === 0,
})) as ExternalActionItem[];

test("what is on the list already stays out, and after a failure only the rest is sent again", async () => {
  const sent: string[][] = [];
  let isDown = true;
  registerApiClient({
    put: async (_path: string, { item_ids }: { item_ids: string[] }) => {
      if (isDown && sent.length === 1) throw new ApiClientError(503, "paused", "");
      sent.push(item_ids);
      return { saved: item_ids, refused: [] };
    },
  } as unknown as ApiClient);
  const { user } = renderKit(
    <MyListModal
      items={ITEMS}
      initialItemIds={ITEMS.map(({ id }) => id)}
      onClose={() => {}}
      returnFocus={null}
    />,
  );

  await user.click(screen.getByRole("button", { name: t("save", { count: 250 }) }));
  expect((await screen.findByRole("alert")).textContent).toContain("paused");
  isDown = false;
  await user.click(screen.getByRole("button", { name: t("save", { count: 150 }) }));
  await screen.findByText(t("done", { count: 150 }));
  expect(sent.map(({ length }) => length)).toEqual([100, 100, 50]);
  expect(sent.flat()).toEqual(ITEMS.slice(1).map(({ id }) => id));
});
