import { type ApiClient, ApiClientError } from "@rurove/api-client/create-client";
import { act, fireEvent, render, screen } from "@testing-library/react";
import { useState } from "react";
import { expect, it, vi } from "vitest";
import { AppIntlProvider } from "../messages";
import { defineRoute, findRoute } from "../navigation/define-route";
import { getAppLocation, navigateTo } from "../navigation/hash-router";
import { reasonToStay } from "../navigation/leaving/at-stake";
import { confirmNavigation } from "../navigation/leaving/confirm-leaving";
import { useLeaveGuard } from "../navigation/leaving/use-leave-guard";
import { registerApiClient } from "../service/registry";
import { RouterOutlet } from "./router-outlet";
import * as routes from "./routes";

it("no longer follows a page whose session has ended", async () => {
  let refuse = (_error: Error) => {};
  const get = () =>
    new Promise((_, reject) => {
      refuse = reject;
    });
  registerApiClient({ get } as unknown as ApiClient);
  navigateTo("/ja", "replace");
  const { unmount } = render(
    <AppIntlProvider locale="ja">
      <RouterOutlet notFound={null} />
    </AppIntlProvider>,
  );
  await act(async () => {});
  unmount();
  refuse(new ApiClientError(401, "unauthorized", ""));
  await new Promise((resolve) => setTimeout(resolve));
  expect(getAppLocation().pathname).toBe("/ja");
});

function Recorder() {
  const [isRecording, setRecording] = useState(false);
  const [leave, setLeave] = useState<(() => void) | null>(null);
  useLeaveGuard(isRecording ? "recording" : null, (proceed) => setLeave(() => proceed));
  return (
    <>
      <button type="button" onClick={() => setRecording(true)}>
        record
      </button>
      {leave && (
        <button type="button" onClick={leave}>
          leave
        </button>
      )}
    </>
  );
}

it("lets no page take the place of one that records, unless its member agrees", async () => {
  let arrive = () => {};
  const pages = [
    defineRoute("/new", async () => <Recorder />, false),
    defineRoute(
      "/next",
      () =>
        new Promise((resolve) => {
          arrive = () => resolve("next page");
        }),
      false,
    ),
  ];
  vi.spyOn(routes, "matchRoute").mockImplementation((path) => findRoute(pages, path));
  const go = (path: string) => act(async () => navigateTo(path));
  await go("/ja/new");
  render(
    <AppIntlProvider locale="ja">
      <RouterOutlet notFound={null} />
    </AppIntlProvider>,
  );
  await screen.findByText("record");

  // Begun while the next page was still on its way
  await go("/ja/next");
  fireEvent.click(screen.getByText("record"));
  await act(async () => arrive());
  expect(getAppLocation().pathname).toBe("/ja/new");
  expect(screen.queryByText("leave")).toBeNull();

  // Led away by something that asked nobody
  await go("/ja/next");
  await act(async () => arrive());
  expect(getAppLocation().pathname).toBe("/ja/new");
  await act(async () => fireEvent.click(screen.getByText("leave")));
  await act(async () => arrive());
  expect(screen.getByText("next page")).toBeTruthy();
  expect(getAppLocation().pathname).toBe("/ja/next");
});

let agrees = false;
function Words() {
  useLeaveGuard("unsaved", (proceed, cancel) => (agrees ? proceed() : cancel()));
  return null;
}

it("asks on the way from a page, but nobody who is already on the way to another one", async () => {
  const never = new Promise<never>(() => {});
  let isFast = true;
  const pages = [
    defineRoute(
      "/words",
      () => (isFast ? Promise.resolve(<Words />) : never),
      false,
      () => null,
    ),
    defineRoute("/slow", () => never, false),
  ];
  vi.spyOn(routes, "matchRoute").mockImplementation((path) => findRoute(pages, path));
  const go = (path: string) => act(async () => navigateTo(path));
  const step = async (path: string) => {
    window.location.hash = path;
    await act(() => new Promise((resolve) => setTimeout(resolve, 20)));
    return getAppLocation().pathname;
  };

  await go("/ja/words");
  render(
    <AppIntlProvider locale="ja">
      <RouterOutlet notFound={null} />
    </AppIntlProvider>,
  );
  await act(async () => {});
  expect(await step("/ja/slow")).toBe("/ja/words");
  // The page goes on with its words in another language or view.
  await go("/en/words?view=all");
  expect(await step("/en/slow")).toBe("/en/words");

  await go("/en/slow");
  expect(await step("/en/slow/other")).toBe("/en/slow/other");
  // The end of the window still ends what the page does.
  expect(reasonToStay()).toBe("unsaved");

  // Back before the other page was there, and then once more after the loss was agreed to
  isFast = false;
  await go("/en/words");
  // Long enough for the shape of a page that is still to come
  await act(() => new Promise((resolve) => setTimeout(resolve, 500)));
  expect(await step("/en/slow")).toBe("/en/words");
  agrees = true;
  await act(async () => void confirmNavigation(() => navigateTo("/en/slow")));
  expect(reasonToStay()).toBe(null);
  agrees = false;
  await go("/en/words");
  expect(await step("/en/slow")).toBe("/en/words");
});
