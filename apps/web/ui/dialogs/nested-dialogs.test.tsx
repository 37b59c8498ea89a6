import { fireEvent, screen } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { type ReactNode, useState } from "react";
import { expect, it, test, vi } from "vitest";
import { PopoverMenu } from "../floating/popover-menu";
import { Tooltip } from "../floating/tooltip";
import { renderKit } from "../testing/render-kit";
import { AlertDialog } from "./alert-dialog";
import { BottomSheet } from "./bottom-sheet";
import { Modal } from "./modal";
import { PhoneScreen } from "./phone-screen";

const SURFACES = {
  Modal: (props: SurfaceProps) => <Modal closeLabel="Close" {...props} />,
  BottomSheet: (props: SurfaceProps) => <BottomSheet closeLabel="Close" {...props} />,
  PhoneScreen: ({ onClose, ...props }: SurfaceProps) => (
    <PhoneScreen leaveLabel="Close" onLeave={onClose} {...props} />
  ),
  AlertDialog: (props: SurfaceProps) => <AlertDialog closeLabel="Close" footer={null} {...props} />,
};
const surfaceNames = Object.keys(SURFACES) as (keyof typeof SURFACES)[];

interface SurfaceProps {
  title: string;
  onClose: () => void;
  busy?: boolean;
  children: ReactNode;
}

/** A button that opens a surface; its children stand inside. */
function Opener({
  name,
  kind,
  children,
}: {
  name: string;
  kind: keyof typeof SURFACES;
  children?: ReactNode;
}) {
  const [isOpen, setOpen] = useState(false);
  const Surface = SURFACES[kind];
  return (
    <>
      <button type="button" onClick={() => setOpen(true)}>
        Open {name}
      </button>
      {isOpen && (
        <Surface title={name} onClose={() => setOpen(false)}>
          {children}
        </Surface>
      )}
    </>
  );
}

const openDialogs = () =>
  [...document.querySelectorAll("[aria-modal], [role=menu]")].map((dialog) => titleOf(dialog));
const titleOf = (dialog: Element) => dialog.querySelector("h2")?.textContent;
const opener = (name: string) => screen.getByRole("button", { name: `Open ${name}` });
const pressBeside = (user: UserEvent, title: string) =>
  user.click(screen.getByRole("heading", { name: title }).closest(".ui-veil") as Element);

test.each([
  ["Escape", (user: UserEvent) => user.keyboard("{Escape}")],
  ["a press beside it", pressBeside],
])("%s closes the top dialog only and gives the focus back to its opener", async (_, close) => {
  const { user } = renderKit(
    <Opener name="meeting" kind="Modal">
      <Opener name="folder" kind="BottomSheet">
        <Opener name="question" kind="AlertDialog" />
      </Opener>
    </Opener>,
  );
  for (const name of ["meeting", "folder", "question"]) await user.click(opener(name));
  expect(openDialogs()).toEqual(["meeting", "folder", "question"]);

  await close(user, "question");
  expect(openDialogs()).toEqual(["meeting", "folder"]);
  expect(document.activeElement).toBe(opener("question"));
  await close(user, "folder");
  expect(openDialogs()).toEqual(["meeting"]);
  expect(document.activeElement).toBe(opener("folder"));
  await close(user, "meeting");
  expect(openDialogs()).toEqual([]);
  expect(document.activeElement).toBe(opener("meeting"));
});

test("a double click opens a dialog, though its second press meets what is beside it", async () => {
  const { user } = renderKit(<Opener name="meeting" kind="Modal" />);
  await user.click(opener("meeting"));
  const beside = screen.getByRole("heading", { name: "meeting" }).closest(".ui-veil") as Element;
  fireEvent.mouseDown(beside, { detail: 2 });
  fireEvent.click(beside, { detail: 2 });
  expect(openDialogs()).toEqual(["meeting"]);
});

test("a double click that closes a dialog doesn't press what it uncovers", async () => {
  const { user } = renderKit(<Opener name="meeting" kind="Modal" />);
  await user.click(opener("meeting"));
  await user.click(screen.getByRole("button", { name: "Close" }));
  fireEvent.click(opener("meeting"), { detail: 2 });
  expect(openDialogs()).toEqual([]);
});

test("a menu of a dialog closes before the dialog does", async () => {
  const items = [{ key: "rename", label: "Rename", onSelect: vi.fn() }];
  const { user } = renderKit(
    <Opener name="meeting" kind="Modal">
      <PopoverMenu label="Actions" items={items} />
    </Opener>,
  );
  await user.click(opener("meeting"));
  const button = screen.getByRole("button", { name: "Actions" });

  await user.click(button);
  await user.keyboard("{Escape}");
  expect(openDialogs()).toEqual(["meeting"]);
  await user.click(button);
  await pressBeside(user, "meeting");
  expect(openDialogs()).toEqual(["meeting"]);
  await pressBeside(user, "meeting");
  expect(openDialogs()).toEqual([]);
});

test("a tip on a control of a dialog closes before the dialog does", async () => {
  const { user } = renderKit(
    <Opener name="meeting" kind="Modal">
      <Tooltip label="Explained">
        <button type="button">Save</button>
      </Tooltip>
    </Opener>,
  );
  await user.click(opener("meeting"));
  await user.click(screen.getByRole("button", { name: "Save" }));
  expect(screen.getByRole("tooltip").textContent).toBe("Explained");

  await user.keyboard("{Escape}");
  expect(screen.queryByRole("tooltip")).toBeNull();
  expect(openDialogs()).toEqual(["meeting"]);
});

it.each(surfaceNames)(
  "%s takes neither styles nor presses to or from the row that opened it",
  async (kind) => {
    const Surface = SURFACES[kind];
    const onRow = vi.fn();
    const { user, container } = renderKit(
      // biome-ignore lint/a11y/noStaticElementInteractions: stands for a row of a table
      // biome-ignore lint/a11y/useKeyWithClickEvents: stands for a row of a table
      <div onClick={onRow}>
        <Surface title="Meeting" onClose={() => {}}>
          <button type="button">Rename</button>
        </Surface>
      </div>,
    );
    await user.click(screen.getByRole("button", { name: "Rename" }));
    expect(onRow).not.toHaveBeenCalled();
    expect(container.querySelector("[aria-modal]")).toBeNull();
  },
);

test("a dialog that is opened from a sheet stands above it", () => {
  renderKit(
    <BottomSheet title="Sheet" closeLabel="Close" onClose={() => {}}>
      <Modal title="Dialog" closeLabel="Close" onClose={() => {}}>
        {null}
      </Modal>
    </BottomSheet>,
  );
  const levelOf = (name: string) =>
    Number(
      screen.getByRole("dialog", { name }).closest<HTMLElement>("[style]")?.style.getPropertyValue("--layer"),
    );
  expect(levelOf("Dialog")).toBeGreaterThanOrEqual(levelOf("Sheet"));
});

test("selecting text beyond the edge of a dialog doesn't close it", async () => {
  const onClose = vi.fn();
  const { user } = renderKit(
    <Modal title="Meeting" closeLabel="Close" onClose={onClose}>
      <p>Minutes</p>
    </Modal>,
  );
  const veil = screen.getByRole("dialog").parentElement as Element;
  await user.pointer([
    { target: screen.getByText("Minutes"), keys: "[MouseLeft>]" },
    { target: veil, keys: "[/MouseLeft]" },
  ]);
  expect(onClose).not.toHaveBeenCalled();
});

it.each(surfaceNames)("%s refuses every way of closing while it is busy", async (kind) => {
  const Surface = SURFACES[kind];
  const closeBeneath = vi.fn();
  const onClose = vi.fn();
  const { user } = renderKit(
    <Modal title="Beneath" closeLabel="Close" onClose={closeBeneath}>
      <Surface title="Busy" onClose={onClose} busy>
        Saving
      </Surface>
    </Modal>,
  );
  const surface = screen.getByText("Saving").closest('[aria-busy="true"]') as Element;
  await user.keyboard("{Escape}");
  for (const button of surface.querySelectorAll("button")) await user.click(button);
  const veil = surface.closest(".ui-veil");
  if (veil && kind !== "PhoneScreen") await user.click(veil);
  expect(onClose).not.toHaveBeenCalled();
  expect(closeBeneath).not.toHaveBeenCalled();
});

it.each(surfaceNames)("Tab never leaves %s", async (kind) => {
  const Surface = SURFACES[kind];
  const { user } = renderKit(
    <>
      <a href="#before">before</a>
      <Surface title="Meeting" onClose={() => {}}>
        <input aria-label="Title" />
        <button type="button">Save</button>
        <button type="button" disabled>
          Send
        </button>
      </Surface>
      <a href="#after">after</a>
    </>,
  );
  const surface = document.querySelector("[aria-modal]") as HTMLElement;
  const walk = async (shift: boolean) => {
    surface.focus();
    const names = [];
    for (let step = 0; step < 4; step++) {
      await user.tab({ shift });
      names.push(document.activeElement?.getAttribute("aria-label") ?? document.activeElement?.textContent);
    }
    return names;
  };
  expect(await walk(false)).toEqual(["Close", "Title", "Save", "Close"]);
  expect(await walk(true)).toEqual(["Save", "Title", "Close", "Save"]);
});

test("a surface holds the focus for a control that is disabled while it is busy, and gives it back", () => {
  const sheet = (busy: boolean) => (
    <BottomSheet title="Meeting" closeLabel="Close" onClose={() => {}} busy={busy}>
      <input aria-label="Title" disabled={busy} />
    </BottomSheet>
  );
  const { rerender } = renderKit(sheet(false));
  screen.getByLabelText("Title").focus();
  rerender(sheet(true));
  expect(document.activeElement).toBe(screen.getByRole("dialog"));
  rerender(sheet(false));
  expect(document.activeElement).toBe(screen.getByLabelText("Title"));
});
