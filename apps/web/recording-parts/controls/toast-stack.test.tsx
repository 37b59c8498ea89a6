import { act, screen } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { renderKit } from "../../ui/testing/render-kit";
import { ToastStack } from "./toast-stack";
import { useToasts } from "./use-toasts";

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

const wait = (ms: number) => act(() => vi.advanceTimersByTime(ms));
const shown = () => screen.queryAllByRole("status").map((toast) => toast.textContent);

let live: ReturnType<typeof useToasts>;
const Page = () => {
  live = useToasts();
  return <ToastStack toasts={live.toasts} onDismiss={live.dismiss} dismissLabel="Close" />;
};

test("three at most, and bad news stays twice as long", () => {
  renderKit(<Page />);
  act(() => {
    for (const text of ["first", "second", "third"]) live.push(text);
    live.push("failed", "danger");
  });
  expect(shown()).toEqual(["second", "third", "failed"]);
  wait(3500);
  expect(shown()).toEqual(["failed"]);
  wait(3500);
  expect(shown()).toEqual([]);
});

test("one that can be answered waits for whoever is about to", () => {
  renderKit(<Page />);
  act(() => {
    live.push("failed", "danger", <button type="button">Retry</button>);
  });
  const retry = screen.getByRole("button", { name: "Retry" });
  wait(6000);
  act(() => retry.focus());
  wait(60_000);
  act(() => screen.getByRole("button", { name: "Close" }).focus());
  wait(60_000);
  expect(shown()).toHaveLength(1);
  act(() => (document.activeElement as HTMLElement).blur());
  wait(6999);
  expect(shown()).toHaveLength(1);
  wait(1);
  expect(shown()).toEqual([]);
});
