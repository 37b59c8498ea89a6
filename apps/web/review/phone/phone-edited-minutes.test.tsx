import type { MinutesContent } from "@rurove/api-client/resources/minutes";
import { screen } from "@testing-library/react";
import { useState } from "react";
import { expect, test, vi } from "vitest";
import { createTranslator } from "../../messages/create-translator";
import { renderKit } from "../../ui/testing/render-kit";
import { beginEdit } from "../editing/minutes-edit";
import { PhoneEditedMinutes } from "./phone-edited-minutes";

const t = createTranslator("ja", "common.review");
const content = {
  body_markdown: "",
  structured_content: null,
  items: [{ document_key: "a", type: "task", title: "見積を送る", detail: "" }],
} as unknown as MinutesContent;

function Page() {
  const [edit, change] = useState(() => beginEdit(content));
  const [openItem, setOpenItem] = useState<string | null>(null);
  const editing = { change, openItem, setOpenItem, problem: null };
  return <PhoneEditedMinutes edit={edit} editing={editing} bodyMarkdown="" fontSize={14} />;
}

test("an item deleted in its sheet comes back with the next press", async () => {
  const { user } = renderKit(<Page />);
  const item = () => screen.queryByRole("button", { name: /見積を送る/ });
  await user.click(item() as HTMLElement);
  await user.click(await screen.findByRole("button", { name: t("delete") }));
  await vi.waitFor(() => expect(document.activeElement?.closest("[data-removed]")).toBeTruthy());
  expect(item()).toBeNull();
  await user.keyboard("{Enter}");
  await vi.waitFor(() => expect(item()).toBeTruthy());
});
