import { screen } from "@testing-library/react";
import { useRef, useState } from "react";
import { expect, test } from "vitest";
import { AnchoredPopover } from "../floating/anchored-popover";
import { renderKit } from "../testing/render-kit";
import { Modal } from "./modal";

const Dialog = ({ onClose }: { onClose: () => void }) => (
  <Modal title="Dialog" closeLabel="Close" onClose={onClose}>
    {null}
  </Modal>
);

function Menu() {
  const [open, setOpen] = useState<"menu" | "settings" | null>(null);
  const button = useRef<HTMLButtonElement>(null);
  return (
    <>
      <button ref={button} type="button" onClick={() => setOpen("menu")}>
        Account
      </button>
      {open === "menu" && button.current && (
        <AnchoredPopover anchor={button.current} label="Account" onClose={() => {}}>
          <button type="button" onClick={() => setOpen("settings")}>
            Settings
          </button>
        </AnchoredPopover>
      )}
      {open === "settings" && <Dialog onClose={() => setOpen(null)} />}
    </>
  );
}

/** Closing the dialog deletes the entry that it was opened from. */
function List() {
  const [entries, setEntries] = useState(["first", "second", "third"]);
  const [asked, setAsked] = useState<string | null>(null);
  const remove = () => {
    setEntries(entries.filter((entry) => entry !== asked));
    setAsked(null);
  };
  return (
    <>
      <button type="button">above</button>
      <ul>
        {entries.map((entry) => (
          <li key={entry}>
            <button type="button" onClick={() => setAsked(entry)}>
              {entry}
            </button>
          </li>
        ))}
      </ul>
      {asked && <Dialog onClose={remove} />}
    </>
  );
}

const focusedButton = () => document.activeElement?.closest("button")?.textContent;

test("a dialog opened from a menu gives the focus back to the menu's button", async () => {
  const { user } = renderKit(<Menu />);
  for (const name of ["Account", "Settings"]) await user.click(screen.getByRole("button", { name }));
  await user.keyboard("{Escape}");
  expect(focusedButton()).toBe("Account");
});

test("the focus goes on from where a deleted entry was", async () => {
  const { user } = renderKit(<List />);
  const focused = [];
  for (const name of ["second", "first", "third"]) {
    await user.click(screen.getByRole("button", { name }));
    await user.keyboard("{Escape}");
    focused.push(focusedButton());
  }
  expect(focused).toEqual(["first", "third", "above"]);
});
