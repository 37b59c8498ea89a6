import { type ApiClient, ApiClientError } from "@rurove/api-client/create-client";
import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import { act, renderHook, screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { createTranslator } from "../../messages/create-translator";
import { registerApiClient } from "../../service/registry";
import { renderKit, Texts } from "../../ui/testing/render-kit";
import { MeetingTitle } from "./meeting-title";
import { useTitledReview } from "./use-titled-review";

const before = { session: { id: "m", title: "定例" }, minutes: null } as MinutesReview;

function Head() {
  const { title, rename } = useTitledReview("m", before);
  return <MeetingTitle title={title ?? ""} rename={rename} />;
}

/** The titles that the service has been sent, each with its answer */
function receiveTitles() {
  const sent: { title: string; resolve: () => void; reject: (error?: Error) => void }[] = [];
  registerApiClient({
    patch: (_: string, { title }: { title: string }) =>
      new Promise<void>((resolve, reject) => sent.push({ title, resolve, reject })),
  } as unknown as ApiClient);
  return sent;
}

test("a record from before the new title brings its minutes, but not the old title", async () => {
  const sent = receiveTitles();
  const { result, rerender } = renderHook((record) => useTitledReview("m", record), {
    initialProps: before,
    wrapper: Texts,
  });
  const renaming = result.current.rename.run("第8回 定例");
  await act(async () => {});
  rerender({ ...before, minutes: { version: 1 } } as MinutesReview);
  await act(async () => {
    sent[0]?.resolve();
    await renaming;
  });
  expect(result.current.review).toMatchObject({ session: { title: "第8回 定例" }, minutes: { version: 1 } });
  rerender({ ...before, minutes: { version: 2 } } as MinutesReview);
  expect(result.current.review).toMatchObject({ session: { title: "第8回 定例" }, minutes: { version: 2 } });
});

test("the last title stays, however late the answer to the one before it comes", async () => {
  const sent = receiveTitles();
  const { result } = renderHook(() => useTitledReview("m", before), { wrapper: Texts });
  const both = [result.current.rename.run("第8回"), result.current.rename.run("定例")];
  await act(async () => {});
  // The service gets them in this order too.
  expect(sent.map(({ title }) => title)).toEqual(["第8回"]);
  await act(async () => sent[0]?.resolve());
  await act(async () => {
    sent[1]?.resolve();
    await Promise.all(both);
  });
  expect(result.current.title).toBe("定例");
  expect(sent).toHaveLength(2);
});

test("a title that could not be saved stays in its field and can be saved again", async () => {
  const sent = receiveTitles();
  const { user } = renderKit(<Head />);
  await user.click(screen.getByRole("button"));
  await user.type(screen.getByRole("textbox"), " 8{Enter}");
  await act(async () => sent[0]?.reject());
  // An answer was lost, and perhaps nothing else.
  expect(screen.queryByRole("alert")).toBeNull();
  await act(async () => sent[1]?.reject());
  expect(screen.getByRole("textbox")).toHaveProperty("value", "定例 8");
  expect(screen.getByRole("alert")).toBeTruthy();
  await user.type(screen.getByRole("textbox"), "{Enter}");
  await act(async () => sent[2]?.resolve());
  expect(screen.getByRole("heading").textContent).toBe("定例 8");
  expect(screen.queryByRole("alert")).toBeNull();
});

test("who may no longer change the title isn't asked to try again", async () => {
  const sent = receiveTitles();
  const { user } = renderKit(<Head />);
  await user.click(screen.getByRole("button"));
  await user.type(screen.getByRole("textbox"), " 8{Enter}");
  await act(async () => sent[0]?.reject(new ApiClientError(403, "forbidden", "")));
  const told = createTranslator("ja", "common.sessions")("actionFailed", { code: "forbidden" });
  expect(screen.getByRole("alert").textContent).toContain(told);
});
