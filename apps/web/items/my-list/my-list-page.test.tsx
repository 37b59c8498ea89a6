import { type ApiClient, ApiClientError } from "@rurove/api-client/create-client";
import { listSavedItems, type SavedItem, type SavedItemPage } from "@rurove/api-client/resources/items";
import { listProjects } from "@rurove/api-client/resources/projects";
import { fireEvent, screen, within } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { createTranslator } from "../../messages/create-translator";
import { loadAnswer } from "../../service/loaded-answer";
import { registerApiClient } from "../../service/registry";
import { renderKit } from "../../ui/testing/render-kit";
import { MyListPage } from "./my-list-page";
import { myListAddress, savedItemFilter } from "./my-list-view";

const t = createTranslator("ja", "common.myList");

const entry = (id: string, rest: Partial<SavedItem> = {}) =>
  ({
    id,
    session_id: "m",
    type: "task",
    title: id,
    memo: null,
    due_on: null,
    done_at: null,
    ...rest,
  }) as SavedItem;

/** The member's list, and all that was sent to change it. Nothing animates. */
let service: {
  entries: Map<string, SavedItem>;
  sent: string[];
  refuses: RegExp | null;
  slow: RegExp | null;
  /** Carried out once without an answer */
  loses: RegExp | null;
};
let isPhone: boolean;

beforeEach(() => {
  isPhone = false;
  vi.stubGlobal("matchMedia", (query: string) => ({
    matches: query.includes("reduce") || (isPhone && query.includes("max-width")),
    addEventListener() {},
    removeEventListener() {},
  }));
  service = { entries: new Map(), sent: [], refuses: null, slow: null, loses: null };
  const change = (method: string) => async (path: string, body?: object) => {
    const id = decodeURIComponent(path.split("/").at(-2) ?? "");
    const what = `${method} ${id} ${JSON.stringify(body ?? null)}`;
    if (service.slow?.test(what)) await new Promise((resolve) => setTimeout(resolve, 50));
    if (service.refuses?.test(what)) throw new ApiClientError(500, "internal_error", "");
    service.sent.push(what);
    const { done, ...fields } = (body ?? {}) as { done?: boolean };
    const known = service.entries.get(id) ?? entry(id);
    if (method === "DELETE") service.entries.delete(id);
    else
      service.entries.set(id, {
        ...known,
        ...fields,
        ...(done !== undefined && { done_at: done ? "2026-09-25T01:00:00Z" : null }),
      });
    if (service.loses?.test(what)) {
      service.loses = null;
      throw new TypeError("The connection broke");
    }
    return { saved: method !== "DELETE" };
  };
  registerApiClient({
    async get(path: string) {
      const [, id] = /items\/([^/]+)\/saved$/.exec(path) ?? [];
      if (id) return { saved: service.entries.has(id), entry: service.entries.get(id) };
      if (!path.includes("items/saved")) return { projects: [] };
      const isDone = path.includes("state=done");
      const items = [...service.entries.values()].filter(({ done_at }) => (done_at !== null) === isDone);
      const counts = {
        open: items.length,
        done: 0,
        overdue: 0,
        today: 0,
        week: 0,
        later: 0,
        none: items.length,
      };
      return {
        items,
        total: items.length,
        limit: 20,
        offset: 0,
        today: "2026-09-25",
        counts,
      } as SavedItemPage;
    },
    put: change("PUT"),
    patch: change("PATCH"),
    delete: change("DELETE"),
  } as unknown as ApiClient);
});

async function open(...entries: SavedItem[]) {
  service.entries = new Map(entries.map((row) => [row.id, row]));
  const view = myListAddress.read({});
  return renderKit(
    <MyListPage
      view={view}
      loaded={await loadAnswer(listSavedItems, savedItemFilter(view))}
      loadedFolders={await loadAnswer(listProjects)}
    />,
  );
}
const rowOf = (title: string) => screen.getByRole("button", { name: new RegExp(`^${title}`) }).closest("li");
const menu = async (user: { click: (on: Element) => Promise<void> }, title: string, name: string) => {
  await user.click(within(rowOf(title) as HTMLElement).getByRole("button", { name: t("menu.label") }));
  await user.click(await screen.findByRole("menuitem", { name }));
};

test("a memo that is removed with its entry right after the last key is there again when that is undone", async () => {
  const { user } = await open(entry("A", { due_on: "2026-09-26" }), entry("B"));
  await user.click(screen.getByRole("button", { name: "A" }));
  service.slow = /memo/;
  await user.type(screen.getByRole("textbox", { name: t("expand.memo") }), "電話する");
  await menu(user, "A", t("menu.remove"));
  await user.click(await screen.findByRole("button", { name: t("notice.undo") }));
  await screen.findByText(t("notice.undone"));
  expect(service.entries.get("A")).toMatchObject({ memo: "電話する", due_on: "2026-09-26", done_at: null });
  const [last, removal] = service.sent.slice(-2).reverse();
  expect([removal, last]).toEqual([expect.stringMatching(/^DELETE A/), expect.stringMatching(/^PUT A/)]);
});

test("an entry that is done goes to the other tab, and comes back when that is undone", async () => {
  const { user } = await open(entry("A"), entry("B"));
  const tick = screen.getByRole("button", { name: t("tick.markDoneNamed", { title: "A" }) });
  await user.click(tick);
  await screen.findByText(t("notice.done", { title: "A" }));
  await user.click(tick);
  await screen.findByText(t("notice.undone"));
  expect(service.entries.get("A")?.done_at).toBeNull();
  await user.click(tick);
  await screen.findByText(t("notice.done", { title: "A" }));
  screen.getByRole("button", { name: "A" });
  await user.hover(document.body);
  await expect.poll(() => screen.queryByRole("button", { name: "A" })).toBeNull();
  expect(service.entries.get("A")?.done_at).not.toBeNull();
  await user.click(await screen.findByRole("button", { name: t("notice.undo") }));
  await screen.findByRole("button", { name: "A" });
});

test("the filter of a due date stays in its place when its last entry is done", async () => {
  const { user } = await open(entry("A"));
  const filter = (n: number) => t("due.filterOff", { label: t("due.none"), n });
  screen.getByRole("button", { name: filter(1) });
  await user.click(screen.getByRole("button", { name: t("tick.markDoneNamed", { title: "A" }) }));
  await screen.findByText(t("notice.done", { title: "A" }));
  await user.hover(document.body);
  await screen.findByRole("button", { name: filter(0) });
});

test("an entry that was done and then removed is still done when that is undone", async () => {
  const { user } = await open(entry("A"), entry("B"));
  await user.click(screen.getByRole("button", { name: t("tick.markDoneNamed", { title: "A" }) }));
  await screen.findByText(t("notice.done", { title: "A" }));
  // The pointer never leaves the list.
  await menu({ click: async (on) => void fireEvent.click(on) }, "A", t("menu.remove"));
  await screen.findByText(t("notice.removed", { title: "A" }));
  await user.click(screen.getByRole("button", { name: t("notice.undo") }));
  await screen.findByText(t("notice.undone"));
  expect(service.entries.get("A")?.done_at).not.toBeNull();
});

test("an entry is done although the first answer got lost", async () => {
  const { user } = await open(entry("A"), entry("B"));
  service.loses = /done/;
  await user.click(screen.getByRole("button", { name: t("tick.markDoneNamed", { title: "A" }) }));
  await screen.findByText(t("notice.done", { title: "A" }));
  await user.hover(document.body);
  await expect.poll(() => screen.queryByRole("button", { name: "A" })).toBeNull();
});

test("the keyboard stays in the list when its entry is removed from the menu", async () => {
  const { user } = await open(entry("A"), entry("B"));
  await menu(user, "B", t("menu.remove"));
  await expect.poll(() => screen.queryByRole("button", { name: "B" })).toBeNull();
  await expect.poll(() => rowOf("A")?.contains(document.activeElement)).toBe(true);
});

test("the keyboard goes with an entry into the group of its new day", async () => {
  const { user } = await open(entry("A", { due_on: "2026-09-25" }), entry("B"), entry("C"));
  await user.click(within(rowOf("C") as HTMLElement).getByRole("button", { name: t("dueCell.setLabel") }));
  await user.click(await screen.findByRole("button", { name: new RegExp(`^${t("dueCell.tomorrow")}`) }));
  await expect.poll(() => service.entries.get("C")?.due_on).toBe("2026-09-26");
  await screen.findByRole("region", { name: new RegExp(t("due.week")) });
  await expect.poll(() => rowOf("C")?.contains(document.activeElement)).toBe(true);
});

test("on a phone a due date is announced once it is stored, also when its sheet closes before", async () => {
  isPhone = true;
  const { user } = await open(entry("A"));
  service.slow = /due_on/;
  service.refuses = /due_on/;
  await user.click(screen.getByRole("button", { name: /^A/ }));
  await user.click(await screen.findByRole("button", { name: new RegExp(`^${t("dueCell.tomorrow")}`) }));
  await user.click(screen.getByRole("button", { name: t("notice.close") }));
  expect((await screen.findByRole("alert")).textContent).toContain("internal_error");
});

test("a due date that could not be saved isn't shown as if it were", async () => {
  const { user } = await open(entry("A"));
  service.refuses = /due_on/;
  await user.click(screen.getByRole("button", { name: t("dueCell.setLabel") }));
  await user.click(await screen.findByRole("button", { name: new RegExp(`^${t("dueCell.tomorrow")}`) }));
  await screen.findByRole("alert");
  await screen.findByRole("button", { name: t("dueCell.setLabel") });
});

test("half a word of an input method isn't saved, however long its member looks for the rest", async () => {
  const { user } = await open(entry("A"));
  await user.click(screen.getByRole("button", { name: "A" }));
  const memo = screen.getByRole("textbox", { name: t("expand.memo") });
  vi.useFakeTimers();
  try {
    fireEvent.compositionStart(memo);
    fireEvent.change(memo, { target: { value: "ぶちょうに" } });
    await vi.advanceTimersByTimeAsync(10_000);
    expect(service.sent).toEqual([]);
    fireEvent.change(memo, { target: { value: "部長に" } });
    fireEvent.compositionEnd(memo);
    await vi.advanceTimersByTimeAsync(2000);
    expect(service.entries.get("A")?.memo).toBe("部長に");
  } finally {
    vi.useRealTimers();
  }
});

test("a memo whose field is closed before it could be saved doesn't fail in silence", async () => {
  const { user } = await open(entry("A"));
  await user.click(screen.getByRole("button", { name: "A" }));
  service.refuses = /memo/;
  await user.type(screen.getByRole("textbox", { name: t("expand.memo") }), "電話する");
  await user.click(screen.getByRole("button", { name: "A" }));
  expect((await screen.findByRole("alert")).textContent).toContain("internal_error");
  // The words are still there for the next try.
  service.refuses = null;
  await user.click(screen.getByRole("button", { name: "A" }));
  await expect.poll(() => service.entries.get("A")?.memo).toBe("電話する");
});
