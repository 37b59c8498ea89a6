import { act, screen } from "@testing-library/react";
import { useState } from "react";
import { afterEach, expect, test, vi } from "vitest";
import { navigateTo } from "../../navigation/hash-router";
import { keepHistoryOnLayerClose } from "../../navigation/history/back-layers";
import { renderKit } from "../testing/render-kit";
import { PhoneScreen } from "./phone-screen";

const reported = vi.fn();
window.addEventListener("popstate", reported);
afterEach(() => reported.mockClear());

/** Hears of a step through the history before anybody can keep it from the others. */
const nextStep = vi.hoisted(() => {
  let tell = () => {};
  window.addEventListener("popstate", () => tell());
  return () =>
    new Promise<void>((resolve) => {
      tell = resolve;
    });
});

/** The engine takes the step in a later task. */
const withStep = (begin: () => unknown) =>
  act(async () => {
    const stepped = nextStep();
    await begin();
    await stepped;
  });
const goBack = () => withStep(() => history.back());
const openScreens = () => screen.queryAllByRole("dialog").map((dialog) => dialog.textContent);

function Screen({ name, busy, onLeave }: { name: string; busy?: boolean; onLeave?: () => void }) {
  const [isOpen, setOpen] = useState(true);
  const leave = () => {
    onLeave?.();
    setOpen(false);
  };
  return (
    isOpen && (
      <PhoneScreen title={name} leaveLabel={`Leave ${name}`} onLeave={leave} busy={busy}>
        {null}
      </PhoneScreen>
    )
  );
}

test("Back closes the upper screen only, and nobody else learns of it", async () => {
  renderKit(
    <>
      <Screen name="list" />
      <Screen name="details" />
    </>,
  );
  await goBack();
  expect(openScreens()).toEqual(["list"]);
  await goBack();
  expect(openScreens()).toEqual([]);
  expect(reported).not.toHaveBeenCalled();
});

test("Back leaves a busy screen open, and the next Back is caught too", async () => {
  const onLeave = vi.fn();
  const { rerender } = renderKit(<Screen name="list" busy onLeave={onLeave} />);
  await goBack();
  expect(onLeave).not.toHaveBeenCalled();

  rerender(<Screen name="list" onLeave={onLeave} />);
  await goBack();
  expect(onLeave).toHaveBeenCalledOnce();
  expect(reported).not.toHaveBeenCalled();
});

test("a screen that closes by itself takes its entry out of the history", async () => {
  history.pushState({ page: "meetings" }, "");
  const { user } = renderKit(<Screen name="list" />);
  await withStep(() => user.click(screen.getByRole("button", { name: "Leave list" })));
  expect(reported).not.toHaveBeenCalled();

  await goBack();
  expect(reported).toHaveBeenCalledOnce();
  expect(history.state).not.toEqual({ page: "meetings" });
});

test("a screen that closes because the page changes leaves the history alone", async () => {
  const { user } = renderKit(
    <Screen
      name="list"
      onLeave={() => {
        keepHistoryOnLayerClose();
        navigateTo("/ja/folders");
      }}
    />,
  );
  await user.click(screen.getByRole("button", { name: "Leave list" }));
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(window.location.hash).toBe("#/ja/folders");
});
