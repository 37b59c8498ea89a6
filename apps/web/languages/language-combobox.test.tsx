import { screen } from "@testing-library/react";
import { type ComponentProps, useState } from "react";
import { expect, test, vi } from "vitest";
import { Modal } from "../ui";
import { renderKit } from "../ui/testing/render-kit";
import { LanguageCombobox } from "./language-combobox";

// The test page has no layout to scroll in.

function Picker({ value: initial = "", ...props }: Partial<ComponentProps<typeof LanguageCombobox>>) {
  const [value, setValue] = useState(initial);
  return <LanguageCombobox label="Language" locale="ja" value={value} onChange={setValue} {...props} />;
}

const field = () => screen.getByRole<HTMLInputElement>("combobox");
const listed = () => screen.queryAllByRole("option").map((option) => option.id.split("-option-")[1]);

test.each([
  ["tagalog", "tl"],
  ["engl", "en"],
  ["TIENG VIET", "vi"],
  ["ﾍﾞﾄﾅﾑ", "vi"],
])("%s finds %s", async (query, code) => {
  const { user } = renderKit(<Picker />);
  await user.type(field(), query);
  expect(listed()).toEqual([code]);
});

test("the arrow keys skip the excluded language", async () => {
  const { user } = renderKit(<Picker excluded="ja" automatic only={["ja", "en", "vi"]} />);
  await user.click(field());
  expect(listed()).toEqual(["auto", "ja", "en", "vi"]);
  await user.keyboard("{ArrowDown}{ArrowDown}{Enter}");
  expect(field().value).toBe("英語 / English");
  await user.keyboard("{ArrowUp}{Enter}");
  expect(field().value).toBe("ベトナム語 / Tiếng Việt");
});

test("Enter takes the first language that was found, but none while nothing is typed", async () => {
  const { user } = renderKit(<Picker value="vi" />);
  await user.click(field());
  await user.keyboard("{Enter}");
  expect(listed()).not.toEqual([]);
  await user.keyboard("eng{Enter}");
  expect(field().value).toBe("英語 / English");
});

test("what is typed after a choice searches again", async () => {
  const { user } = renderKit(<Picker />);
  await user.type(field(), "tagalog{ArrowDown}{Enter}");
  expect(field().value).toBe("タガログ語 / Tagalog");
  await user.keyboard("engl");
  expect(listed()).toEqual(["en"]);
});

test("the compact picker drops the word that all Vietnamese names begin with", async () => {
  const { user } = renderKit(<Picker locale="vi" compact only={["ja", "vi"]} />);
  await user.click(field());
  expect(screen.getAllByRole("option").map((option) => option.textContent)).toEqual(["Nhật", "Việt"]);
});

test("Escape closes the list first and the dialog around it next", async () => {
  const onClose = vi.fn();
  const { user } = renderKit(
    <Modal title="Settings" closeLabel="Close" onClose={onClose}>
      <Picker />
    </Modal>,
  );
  await user.click(field());
  await user.keyboard("{Escape}");
  expect(listed()).toEqual([]);
  expect(onClose).not.toHaveBeenCalled();
  await user.keyboard("{Escape}");
  expect(onClose).toHaveBeenCalledOnce();
});
