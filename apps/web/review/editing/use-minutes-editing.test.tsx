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
import { changeItem } from "./minutes-edit";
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
  ({ session: { id: "m" }, minutes: { ...minutes, ...change } }) as MinutesReview;

/** A service with one meeting. Answers may get lost, or come late. */
let service: {
  review: MinutesReview;
  losesAnswer: boolean;
  answers: Promise<void>;
};

beforeEach(() => {
  service = { review: stored({}), losesAnswer: false, answers: Promise.resolve() };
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
      if (service.losesAnswer) throw new TypeError("offline");
      return service.review;
    },
  } as unknown as ApiClient);
});

async function open() {
  const loaded = await loadAnswer(getMinutesReview, "m");
  const { result } = renderHook(() => {
    const [review, onReview] = useReviewRecord(loaded);
    return useMinutesEditing({ review, minutes: review.minutes as Minutes, isLatest: true, onReview });
  });
  const type = (title: string) =>
    act(() => result.current.change((edit) => changeItem(edit, "a", { title })));
  act(() => result.current.begin());
  return { result, type, save: () => act(async () => void (await result.current.save())) };
}

const titles = (items: readonly { title: string }[] | undefined) => items?.map(({ title }) => title);

test("when somebody else was faster, what was typed stays until the member lets it go", async () => {
  const { result, type, save } = await open();
  type("明日送る");
  service.review = stored({ revision: 2, items: [{ ...minutes.items[0], title: "もう送った" }] as never });
  await save();
  expect(result.current.problem).toEqual({ kind: "conflict" });
  expect(titles(result.current.edit?.items)).toEqual(["明日送る"]);
  await act(() => result.current.reload());
  expect([result.current.edit, result.current.problem]).toEqual([null, null]);
});

test("whoever gives up after a conflict reads what the others have saved, and corrects that", async () => {
  const { result, type, save } = await open();
  type("明日送る");
  service.review = stored({ revision: 2, items: [{ ...minutes.items[0], title: "もう送った" }] as never });
  await save();
  await act(async () => result.current.discard());
  await vi.waitFor(() => {
    act(() => result.current.begin());
    expect(titles(result.current.edit?.items)).toEqual(["もう送った"]);
  });
});

test("a save whose answer got lost is no conflict with itself", async () => {
  const { result, type, save } = await open();
  type("明日送る");
  service.losesAnswer = true;
  await save();
  expect(result.current.problem).toEqual({ kind: "failed", code: "network_error" });
  service.losesAnswer = false;
  await save();
  expect([result.current.edit, result.current.problem]).toEqual([null, null]);
});

test("what is typed while saving is kept, and saved on top of it", async () => {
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
  expect(result.current.edit?.items).toMatchObject([{ id: "a-2", title: "明日送る" }]);
  await save();
  expect(titles(service.review.minutes?.items)).toEqual(["明日送る"]);
  expect(result.current.edit).toBeNull();
});
