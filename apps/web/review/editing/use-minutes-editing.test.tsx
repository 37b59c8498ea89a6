import { type ApiClient, ApiClientError } from "@rurove/api-client/create-client";
import {
  getMinutesReview,
  type MinutesDraft,
  type MinutesReview,
} from "@rurove/api-client/resources/minutes";
import { act, renderHook } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { loadAnswer } from "../../service/loaded-answer";
import { registerApiClient } from "../../service/registry";
import { useReviewRecord } from "../use-review-record";
import { changeItem, type MinutesEdit } from "./minutes-edit";
import { type Minutes, useMinutesEditing } from "./use-minutes-editing";

const minutes = {
  version: 1,
  revision: 1,
  status: "draft",
  body_markdown: "## 概要\n予定どおり。",
  structured_content: null,
  items: [{ id: "1", document_key: "a", type: "task", title: "送る", detail: "" }],
} as unknown as Minutes;
const stored = (change: Partial<Minutes>) =>
  ({ session: { id: "m" }, versions: [], minutes: { ...minutes, ...change } }) as unknown as MinutesReview;

/** A service with one meeting. Answers may come late. */
let service: { review: MinutesReview; answers: Promise<void> };

beforeEach(() => {
  service = { review: stored({}), answers: Promise.resolve() };
  registerApiClient({
    get: async (path: string) => {
      if (!path.includes("review")) throw new Error("not asked here");
      return service.review;
    },
    post: async (_path: string, draft: MinutesDraft) => {
      const { revision } = service.review.minutes as Minutes;
      if (draft.revision !== revision) throw new ApiClientError(409, "conflict", "");
      const items = draft.items.map((item) => ({ ...item, id: `${item.document_key}-${revision + 1}` }));
      service.review = stored({ ...draft, items, revision: revision + 1 });
      await service.answers;
      return service.review;
    },
  } as unknown as ApiClient);
});

/** What the member answers when asked whether an approval may be taken back */
const askToRevise = vi.fn(async () => false);

async function open() {
  const loaded = await loadAnswer(getMinutesReview, "m");
  const { result } = renderHook(() => {
    const [review, onReview] = useReviewRecord(loaded);
    return useMinutesEditing({ review, isLatest: true, onReview, askToRevise });
  });
  const type = (title: string) =>
    act(() => result.current.change((edit) => changeItem(edit, "a", { title })));
  await act(async () => result.current.begin());
  return { result, type, save: () => act(async () => void (await result.current.save())) };
}

const titles = (items: readonly { title: string }[] | undefined) => items?.map(({ title }) => title);
const changeElsewhere = (title: string, change: Partial<Minutes> = {}) => {
  const { revision } = service.review.minutes as Minutes;
  const items = [{ ...minutes.items[0], title }] as Minutes["items"];
  service.review = stored({ revision: revision + 1, items, ...change });
};

test("whoever begins to edit begins with what others have saved since the page was opened", async () => {
  const loaded = await open();
  act(() => loaded.result.current.discard());
  changeElsewhere("もう送った");
  await act(async () => loaded.result.current.begin());
  await vi.waitFor(() => expect(titles(loaded.result.current.edit?.items)).toEqual(["もう送った"]));
});

test("when others have changed the same words, both texts stay until one is made of them", async () => {
  const { result, type, save } = await open();
  type("明日送る");
  changeElsewhere("もう送った");
  await save();
  const { conflict, edit } = result.current;
  expect([titles(conflict?.stored.minutes?.items), titles(conflict?.mine.items)]).toEqual([
    ["もう送った"],
    ["明日送る"],
  ]);
  act(() => result.current.settle(changeItem(edit as MinutesEdit, "a", { title: "もう送った、明日も送る" })));
  await save();
  expect(titles(service.review.minutes?.items)).toEqual(["もう送った、明日も送る"]);
  expect(result.current.edit).toBeNull();
});

test("an approval that came meanwhile is taken back only by a member who knows of it", async () => {
  const { result, type, save } = await open();
  type("明日送る");
  changeElsewhere("送る", { status: "approved" });
  await save();
  expect([service.review.minutes?.status, titles(result.current.edit?.items)]).toEqual([
    "approved",
    ["明日送る"],
  ]);
  askToRevise.mockResolvedValueOnce(true);
  await save();
  expect(titles(service.review.minutes?.items)).toEqual(["明日送る"]);
});

test("whoever types on while it is saved can go on typing, and has everything saved", async () => {
  const { result, type, save } = await open();
  type("明日");
  let answer = () => {};
  service.answers = new Promise((resolve) => {
    answer = resolve;
  });
  const saving = save();
  type("明日送る");
  answer();
  await saving;
  expect(titles(service.review.minutes?.items)).toEqual(["明日送る"]);
  expect(result.current).toMatchObject({ hasChanges: false, edit: { items: [{ title: "明日送る" }] } });
  await save();
  expect(result.current.edit).toBeNull();
});

test("a field that somebody has turned to while it was saved doesn't close before his first key", async () => {
  const { result, type, save } = await open();
  type("明日送る");
  const saving = save();
  act(() => result.current.turnToField());
  await saving;
  expect(result.current).toMatchObject({ hasChanges: false, edit: { items: [{ title: "明日送る" }] } });
});

test("what has no title yet waits, and its fields open", async () => {
  const { result, type, save } = await open();
  type(" ");
  await save();
  expect(result.current).toMatchObject({ problem: { kind: "untitled" }, openItem: "a" });
});
