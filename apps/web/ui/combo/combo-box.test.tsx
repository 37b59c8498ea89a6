import { screen } from "@testing-library/react";
import { type ComponentProps, useState } from "react";
import { expect, test, vi } from "vitest";
import { Modal } from "../dialogs/modal";
import { renderKit } from "../testing/render-kit";
import { ComboBox } from "./combo-box";

const options = ["design", "development", "sales"].map((label) => ({ value: `id-${label}`, label }));

function Channel(props: Partial<ComponentProps<typeof ComboBox>>) {
  const [text, setText] = useState("");
  return (
    <ComboBox
      label="Channel"
      value={null}
      inputValue={text}
      options={options}
      onInputValue={setText}
      onChoose={() => {}}
      {...props}
    />
  );
}
const field = () => screen.getByRole("combobox");
const listed = () => screen.queryAllByRole("option").map(({ textContent }) => textContent);

test("typing finds options, and Enter takes the one that the arrow keys reached", async () => {
  const onChoose = vi.fn();
  const { user } = renderKit(<Channel onChoose={onChoose} />);
  await user.type(field(), " DE");
  expect(listed()).toEqual(["design", "development"]);
  await user.keyboard("{ArrowDown}{ArrowDown}{ArrowDown}{Enter}");
  expect(onChoose).toHaveBeenCalledExactlyOnceWith(options[1]);
  expect(listed()).toEqual([]);
});

test("Escape closes the list and leaves the dialog around it open", async () => {
  const onClose = vi.fn();
  const { user } = renderKit(
    <Modal title="Post" closeLabel="Close" onClose={onClose}>
      <Channel />
    </Modal>,
  );
  await user.click(field());
  await user.keyboard("{Escape}");
  expect(listed()).toEqual([]);
  expect(onClose).not.toHaveBeenCalled();
  await user.keyboard("{Escape}");
  expect(onClose).toHaveBeenCalledOnce();
});

test("what no option offers is taken where that is allowed, and its error is read with the field", async () => {
  const onCommit = vi.fn();
  const { user } = renderKit(
    <Channel options={[]} allowCustomValue onCommit={onCommit} invalid message="Unknown key" />,
  );
  await user.type(field(), "PROJ{Enter}");
  expect(onCommit).toHaveBeenLastCalledWith("PROJ");
  expect(document.getElementById(field().getAttribute("aria-describedby") ?? "")?.textContent).toBe(
    "Unknown key",
  );
});

test("a failure to load is announced without blaming the value", () => {
  renderKit(<Channel note={{ text: "Could not load", failed: true }} />);
  expect(screen.getByRole("alert").textContent).toBe("Could not load");
  expect(field().getAttribute("aria-invalid")).toBeNull();
});
