import { screen } from "@testing-library/react";
import { useState } from "react";
import { expect, test } from "vitest";
import { settingsMessagesJa } from "../../messages/ja/settings";
import { renderKit } from "../../ui/testing/render-kit";
import type { FlexibleTemplate } from "../format/flexible-template";
import { TemplateLayoutEditor } from "./template-layout-editor";

const text = settingsMessagesJa.templateLayoutV2;
const named = (name: string, index: number) => name.replace("{index}", String(index));

function Owner() {
  const [value, setValue] = useState<FlexibleTemplate>({
    version: 2,
    title: "議事録",
    metadata: [],
    sections: [{ title: "課題", blocks: [{ kind: "table", columns: ["内容", "期限"] }] }],
  });
  return <TemplateLayoutEditor value={value} onChange={setValue} onActiveSectionChange={() => {}} />;
}

test("the focus stays with a column that is removed, comes back or is new", async () => {
  const { user } = renderKit(<Owner />);
  await user.click(screen.getByRole("button", { name: named(text.removeColumn, 1) }));
  expect(document.activeElement).toBe(
    screen.getByRole("button", { name: settingsMessagesJa.templateOutline.undo }),
  );
  await user.keyboard("{Enter}");
  expect(document.activeElement).toBe(screen.getByDisplayValue("内容"));
  await user.click(screen.getByRole("button", { name: text.addColumn }));
  expect(document.activeElement).toBe(screen.getByLabelText(named(text.column, 3)));
});
