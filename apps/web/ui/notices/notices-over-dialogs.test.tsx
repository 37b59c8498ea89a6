import { screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { Modal } from "../dialogs/modal";
import { kitText, renderKit } from "../testing/render-kit";
import { NoticeAction } from "./notice-action";
import { NoticesOverDialogs } from "./notices-over-dialogs";

const SILENCE = {
  kind: "silence",
  tone: "warn",
  text: "Nobody speaks",
  actions: <NoticeAction onClick={() => {}}>Go on</NoticeAction>,
} as const;

interface Shown {
  isOpen?: boolean;
  happens?: boolean;
  once?: boolean;
}

const page = ({ isOpen = true, happens = true, once }: Shown) => (
  <>
    <NoticesOverDialogs notices={happens ? [SILENCE] : []} once={once} />
    {isOpen && (
      <Modal title="Template" closeLabel="Close it" onClose={() => {}}>
        <input aria-label="Name" />
      </Modal>
    )}
  </>
);
const notice = () => screen.queryByText(SILENCE.text);
const closeNotice = () => screen.getByRole("button", { name: kitText("close") });
const focused = () =>
  document.activeElement?.getAttribute("aria-label") ?? document.activeElement?.textContent;

test("Tab passes through the notices on its way round the dialog, in both directions", async () => {
  const { user } = renderKit(page({}));
  const passed = async (key: string) => {
    await user.keyboard(key);
    return focused();
  };
  screen.getByLabelText("Name").focus();
  const ahead = ["Go on", kitText("close"), "Close it", "Name"];
  for (const stop of ahead) expect(await passed("{Tab}")).toBe(stop);
  for (const stop of ahead.toReversed().slice(1)) expect(await passed("{Shift>}{Tab}{/Shift}")).toBe(stop);
});

test("whoever types goes on typing after a press, and what was closed comes back only when it happens again", async () => {
  const { user, rerender } = renderKit(page({}));
  const field = screen.getByLabelText<HTMLInputElement>("Name");
  await user.type(field, "Week");
  await user.click(closeNotice());
  await user.keyboard("ly");
  expect(field.value).toBe("Weekly");
  expect(notice()).toBeNull();

  rerender(page({ isOpen: false }));
  rerender(page({}));
  expect(notice()).toBeNull();
  rerender(page({ happens: false }));
  rerender(page({}));
  expect(notice()).not.toBeNull();
});

test("what only has to be known isn't told again over the next dialog", () => {
  const { rerender } = renderKit(page({ once: true, happens: false }));
  rerender(page({ once: true }));
  expect(notice()).not.toBeNull();
  rerender(page({ once: true, isOpen: false }));
  rerender(page({ once: true }));
  expect(notice()).toBeNull();
});
