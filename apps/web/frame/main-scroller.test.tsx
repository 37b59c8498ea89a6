import { render, screen, waitFor } from "@testing-library/react";
import type { ReactNode } from "react";
import { expect, it } from "vitest";
import { navigateTo } from "../navigation/hash-router";
import { canGoBackInApp } from "../navigation/history/app-history-stack";
import { RouteContext } from "../navigation/route-context";
import { MainScroller } from "./main-scroller";

const newScreen = () => ({ params: {}, frame: {}, refresh: () => {} });
const view = (context: ReturnType<typeof newScreen>, page: ReactNode) => (
  <RouteContext value={context}>
    <MainScroller>{page}</MainScroller>
  </RouteContext>
);
const frames = () => new Promise((resolve) => setTimeout(resolve, 60));

it("leaves a page as it is while the next one loads, which then begins at its top and on its heading", async () => {
  navigateTo("/ja/meetings", "replace");
  const list = newScreen();
  const { rerender } = render(view(list, <a href="/ja/meetings/1/review">1</a>));
  const scroller = screen.getByRole("main");
  screen.getByRole("link").focus();
  scroller.scrollTop = 300;

  navigateTo("/ja/meetings/1/review");
  rerender(view(list, <a href="/ja/meetings/1/review">1</a>));
  await frames();
  expect(document.activeElement).toBe(screen.getByRole("link"));
  expect(scroller.scrollTop).toBe(300);

  rerender(view(newScreen(), <h1>v2</h1>));
  await waitFor(() => expect(document.activeElement).toBe(screen.getByRole("heading")));
  expect(scroller.scrollTop).toBe(0);
});

it("begins anew on another version of the page that took the pressed control with it", async () => {
  navigateTo("/ja/meetings/1/review", "replace");
  const { rerender } = render(view(newScreen(), <button type="button">v1</button>));
  screen.getByRole("button").focus();
  await frames();

  navigateTo("/ja/meetings/1/review?version=1");
  rerender(view(newScreen(), <h1>v1</h1>));
  await waitFor(() => expect(document.activeElement).toBe(screen.getByRole("heading")));
});

it("knows the way back from a page whose link was pressed while a step back was still loading", async () => {
  navigateTo("/ja/meetings", "replace");
  const { rerender } = render(view(newScreen(), <h1>meetings</h1>));
  navigateTo("/ja/items");
  rerender(view(newScreen(), <h1>items</h1>));

  const stepped = new Promise((resolve) => window.addEventListener("popstate", resolve, { once: true }));
  history.back();
  await stepped;
  navigateTo("/ja/folders");
  rerender(view(newScreen(), <h1>folders</h1>));
  expect(canGoBackInApp()).toBe(true);
});
