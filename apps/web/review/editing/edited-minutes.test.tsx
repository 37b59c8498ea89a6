import type { MinutesContent } from "@rurove/api-client/resources/minutes";
import { screen } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { useState } from "react";
import { beforeAll, expect, test, vi } from "vitest";
import { createTranslator } from "../../messages/create-translator";
import { commonMessagesJa } from "../../messages/ja/common";
import { renderKit } from "../../ui/testing/render-kit";
import { EditedMinutes } from "./edited-minutes";
import { beginEdit } from "./minutes-edit";
import type { MinutesEditing } from "./use-minutes-editing";

const content = {
  body_markdown: "",
  items: [{ document_key: "a", type: "task", title: "浅井製作所" }],
  structured_content: {
    title: "",
    metadata: [],
    sections: [
      {
        key: "s",
        title: "来場者の声",
        blocks: [
          { kind: "table", columns: [{ label: "会社", field: "title" }], rows: ["a"] },
          { kind: "text", content: "- 一つ目\n- 二つ目" },
        ],
      },
    ],
  },
} as unknown as MinutesContent;

function Page() {
  const [edit, change] = useState(() => beginEdit(content));
  const [openItem, setOpenItem] = useState<string | null>(null);
  const editing = { edit, change, openItem, setOpenItem } as unknown as MinutesEditing;
  return (
    <>
      <EditedMinutes edit={edit} editing={editing} bodyMarkdown="" fontSize={14} />
      <output>{JSON.stringify(edit.document?.sections[0]?.blocks[1])}</output>
    </>
  );
}

beforeAll(() => {
  vi.stubGlobal("CSS", { escape: String });
});

test("what is typed after adding a row stands in that row", async () => {
  const { user } = renderKit(<Page />);
  await user.click(screen.getByRole("button", { name: commonMessagesJa.flexibleMinutes.addItem }));
  await user.keyboard("森田工業");
  expect(screen.getByLabelText<HTMLTextAreaElement>("会社、2行目").value).toBe("森田工業");
});

test.each<[string, (user: UserEvent) => Promise<void>, string]>([
  ["broken by mistake is whole again", (user) => user.keyboard("{Enter}{Backspace}、"), "- 一、つ目"],
  [
    "broken by mistake is whole after Undo",
    (user) => user.keyboard("{Enter}{Control>}z{/Control}、"),
    "- 一、つ目",
  ],
  [
    "goes on after lines that were pasted",
    (user) => user.paste("番\n二番").then(() => user.keyboard("、")),
    "- 一番\n- 二番、つ目",
  ],
])("a line %s", async (_what, act, text) => {
  const { user } = renderKit(<Page />);
  const field = screen.getByDisplayValue<HTMLTextAreaElement>("一つ目");
  await user.click(field);
  field.setSelectionRange(1, 1);
  await act(user);
  expect(JSON.parse(screen.getByRole("status").textContent ?? "").content).toBe(`${text}\n- 二つ目`);
});

test("an emptied line leaves no mark behind", async () => {
  const { user } = renderKit(<Page />);
  await user.clear(screen.getByDisplayValue("一つ目"));
  expect(screen.getByRole("status").textContent).toContain('"- 二つ目"');
});

test.each([
  ["a row", commonMessagesJa.review.delete, "森田工業", "会社、1行目"],
  ["a section", commonMessagesJa.flexibleMinutes.removeSection, "来場者の声", "会社、1行目"],
])("%s deleted with one press comes back as it was with the next", async (_what, button, title, field) => {
  const { user } = renderKit(<Page />);
  const cell = () => screen.queryByLabelText<HTMLTextAreaElement>(field);
  await user.clear(cell() as HTMLTextAreaElement);
  await user.type(cell() as HTMLTextAreaElement, "森田工業");
  screen.getByRole("button", { name: button }).focus();
  await user.keyboard("{Enter}");
  expect(cell()).toBeNull();
  screen.getByText(createTranslator("ja", "common.review")("removed.titled", { title }));
  await user.keyboard("{Enter}");
  expect(cell()?.value).toBe("森田工業");
  expect(document.activeElement).toHaveProperty("tagName", "TEXTAREA");
});
