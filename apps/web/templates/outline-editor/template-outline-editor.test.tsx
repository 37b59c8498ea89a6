import { screen } from "@testing-library/react";
import { useState } from "react";
import { expect, test } from "vitest";
import { settingsMessagesJa } from "../../messages/ja/settings";
import { renderKit } from "../../ui/testing/render-kit";
import { TemplateOutlineEditor } from "./template-outline-editor";

const text = settingsMessagesJa.templateOutline;
const CONTENT = "## 会議情報\n- 〈日時〉\n## 予算\n- 上限：〈〉\n社外秘\n## 決定事項\n- 〈要約〉\n";

interface Seen {
  content: string;
  isValid: boolean;
  active: number | null;
}

/** Keeps the text like the workbench, and what the editor tells it. */
function Owner({ seen }: { seen: Seen }) {
  const [content, setContent] = useState(seen.content);
  return (
    <TemplateOutlineEditor
      content={content}
      onChange={(next) => {
        seen.content = next;
        setContent(next);
      }}
      onActiveSectionChange={(position) => {
        seen.active = position;
      }}
      onValidityChange={(isValid) => {
        seen.isValid = isValid;
      }}
    />
  );
}

function open() {
  const seen: Seen = { content: CONTENT, isValid: true, active: null };
  return { seen, ...renderKit(<Owner seen={seen} />) };
}
const button = (name: string, within = "") =>
  screen.getByRole("button", { name: name.replace("{name}", within) });

test("Enter leads from field to field, and to a new line behind the last one that says something", async () => {
  const { user, seen } = open();
  await user.click(screen.getByLabelText(text.label));
  await user.keyboard("{Enter}");
  expect(document.activeElement).toBe(screen.getByLabelText(text.literal));
  await user.keyboard("です{Enter}時期{Enter}{Enter}");
  expect(seen.content).toBe(CONTENT.replace("社外秘\n", "社外秘です\n- 時期：〈〉\n- 〈〉\n"));
});

test("what was removed comes back in its place, and the focus never gets lost", async () => {
  const { user, seen } = open();
  await user.click(button(text.removeSection, "予算"));
  expect(seen.content).toBe("## 会議情報\n- 〈日時〉\n## 決定事項\n- 〈要約〉\n");
  expect(document.activeElement).toBe(button(text.undo));
  await user.keyboard("{Enter}");
  expect(seen.content).toBe(CONTENT);
  expect(document.activeElement).toBe(screen.getByLabelText(text.sectionName));
  expect(seen.active).toBe(1);
  await user.click(button(text.moveDown, "予算"));
  expect(seen.active).toBe(2);
});

test("a section can't take the name of another's meaning", async () => {
  const { user, seen } = open();
  const name = screen.getByLabelText(text.sectionName);
  await user.clear(name);
  expect(screen.getByRole("alert").textContent).toBe(text.nameRequired);
  await user.type(name, "タスク");
  expect(screen.getByRole("alert").textContent).toBe(text.reservedName);
  expect(seen.isValid).toBe(false);
  await user.type(name, "の前に");
  expect(seen.isValid).toBe(true);
});
