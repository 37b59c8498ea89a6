import type { DownloadActionResult, SettledDownload } from "@rurove/desktop-contract/downloads";
import { act, screen } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { createTranslator } from "../messages";
import { renderKit } from "../ui/testing/render-kit";
import { DownloadNotice } from "./download-notice";

const t = createTranslator("ja", "desktop.downloadNotice");
const button = (name: "open" | "close") => screen.getByRole("button", { name: t(name) });

function renderNotice() {
  let settle = (_download: SettledDownload) => {};
  let answer = (_result: DownloadActionResult) => {};
  const facade = {
    version: 1 as const,
    onSettled(listener: typeof settle) {
      settle = listener;
      return () => {};
    },
    act: vi.fn(
      () =>
        new Promise<DownloadActionResult>((resolve) => {
          answer = resolve;
        }),
    ),
  };
  const { user } = renderKit(
    <>
      <button type="button">page</button>
      <DownloadNotice facade={facade} />
    </>,
  );
  return {
    user,
    facade,
    save: (name: string) => act(() => settle({ kind: "saved", id: crypto.randomUUID(), name })),
    answer: (result: DownloadActionResult) => act(async () => answer(result)),
  };
}

it("leaves a newer notice alone when the answer for an older file comes", async () => {
  const { user, facade, save, answer } = renderNotice();
  save("first.docx");
  await user.click(button("open"));
  await user.click(button("open"));
  expect(facade.act).toHaveBeenCalledOnce();
  save("second.docx");
  await answer("missing");
  expect(screen.getByTitle("second.docx")).toBeTruthy();

  await user.click(button("open"));
  await answer("missing");
  expect(screen.getByRole("alert").textContent).toContain(t("missing"));
});

it("gives the focus back to the page when its button takes it away", async () => {
  const { user, save, answer } = renderNotice();
  const page = screen.getByRole("button", { name: "page" });
  page.focus();
  save("minutes.docx");
  await user.tab();
  await user.keyboard("{Enter}");
  await answer("done");
  expect(document.activeElement).toBe(page);
});
