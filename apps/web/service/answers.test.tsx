import type { ApiClient, AskingClient } from "@rurove/api-client/create-client";
import { act, renderHook } from "@testing-library/react";
import { beforeEach, expect, it, vi } from "vitest";
import { askedAs } from "./answers";
import { changed, changedTo } from "./changed";
import { type LoadedAnswer, loadAnswer, useLoadedAnswer } from "./loaded-answer";
import { registerApiClient } from "./registry";
import { useAnswer } from "./use-answer";

/** Each request waits here until the test answers it. */
let waiting: { id: string; answer: (name: string) => void }[] = [];
const getFolder = vi.fn(
  (_client: AskingClient, id: string) =>
    new Promise<string>((resolve) => waiting.push({ id, answer: resolve })),
);
const answer = (name: string, request = waiting.shift()) =>
  act(async () => {
    request?.answer(name);
    // By then components have heard of it.
    await new Promise((resolve) => setTimeout(resolve));
  });

beforeEach(() => {
  waiting = [];
  getFolder.mockClear();
  registerApiClient({} as ApiClient);
});

const showFolder = (id: string) => renderHook(() => useAnswer(getFolder, id).data).result;

it("loads a page although answers get lost, and asks once for what is refused", async () => {
  const lost = new TypeError("Failed to fetch");
  const ask = vi.fn(async () => "Sales");
  for (let time = 0; time < 3; time++) ask.mockRejectedValueOnce(lost);
  expect((await loadAnswer(ask)).value).toBe("Sales");
  const refused = vi.fn(() => Promise.reject({ status: 404 }));
  await expect(loadAnswer(refused)).rejects.toEqual({ status: 404 });
  expect(refused).toHaveBeenCalledOnce();
});

it("reads anew what has changed, and leaves the rest alone", async () => {
  const [sales, legal] = [showFolder("sales"), showFolder("legal")];
  await answer("Sales");
  await answer("Legal");
  act(() => changed(getFolder, "sales"));
  expect(waiting.map(({ id }) => id)).toEqual(["sales"]);
  expect(sales.current).toBe("Sales");
  await answer("Sales Japan");
  expect([sales.current, legal.current]).toEqual(["Sales Japan", "Legal"]);

  act(() => changed(getFolder));
  expect(waiting.map(({ id }) => id).sort()).toEqual(["legal", "sales"]);
});

it("reads anew what has changed, also where the question is put in another way", async () => {
  const askPatiently = askedAs(getFolder, (client, id) => getFolder(client, id).catch(() => "none"));
  const folder = renderHook(() => useAnswer(askPatiently, "sales").data).result;
  await answer("Sales");
  act(() => changed(getFolder, "sales"));
  await answer("Sales Japan");
  expect(folder.current).toBe("Sales Japan");
});

it("asks once for all who want to know the same, whether they leave an argument out or have none", async () => {
  const getVersion = (client: AskingClient, id: string, _version?: number) => getFolder(client, id);
  const show = (...args: [id: string, version?: number]) =>
    renderHook(() => useAnswer(getVersion, ...args).data).result;
  const shown = [show("sales"), show("sales", undefined)];
  await answer("Sales");
  expect(shown.map(({ current }) => current)).toEqual(["Sales", "Sales"]);
  expect(getFolder).toHaveBeenCalledTimes(1);
});

it.each([
  ["the first one", 0],
  ["a later one", 1],
])("drops an answer from before the change: %s", async (_case, earlier) => {
  const folder = showFolder("sales");
  if (earlier) {
    await answer("Sales");
    act(() => changed(getFolder));
  }
  act(() => changed(getFolder));
  const [before, after, ...others] = waiting;
  expect([after?.id, others]).toEqual(["sales", []]);
  await answer("new", after);
  await answer("old", before);
  expect(folder.current).toBe("new");
});

it("takes what a change was answered with, without asking", async () => {
  const folder = showFolder("sales");
  act(() => changedTo("new", getFolder, "sales"));
  await answer("old");
  expect(folder.current).toBe("new");
  expect(getFolder).toHaveBeenCalledTimes(1);
});

/** As a route does, while something else may happen. */
async function load(name: string, meanwhile = () => {}) {
  const loading = loadAnswer(getFolder, "sales");
  meanwhile();
  // Answers are told apart by when they came.
  await new Promise((resolve) => setTimeout(resolve, 2));
  await answer(name);
  return loading;
}
const showPage = (loaded: LoadedAnswer<string>) =>
  renderHook((props) => useLoadedAnswer(props.loaded).data, { initialProps: { loaded } });

it("begins with what the route has loaded, and hears of changes like all others", async () => {
  const page = showPage(await load("Sales"));
  expect(page.result.current).toBe("Sales");
  expect(waiting).toEqual([]);

  act(() => changed(getFolder, "sales"));
  await answer("Sales Japan");
  expect(page.result.current).toBe("Sales Japan");

  page.rerender({ loaded: await load("Sales Asia") });
  expect(page.result.current).toBe("Sales Asia");
});

it("asks once more when something has changed while the route was loading", async () => {
  const page = showPage(await load("old", () => changed(getFolder)));
  await answer("new");
  expect(page.result.current).toBe("new");

  const getOthers = async () => "others";
  page.rerender({ loaded: await load("older", () => changed(getOthers)) });
  await answer("newer");
  expect(page.result.current).toBe("newer");
});
