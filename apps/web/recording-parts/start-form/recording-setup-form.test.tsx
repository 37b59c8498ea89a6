import { screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { createTranslator } from "../../messages";
import { renderKit } from "../../ui/testing/render-kit";
import { RecordingSetupForm } from "./recording-setup-form";

const t = createTranslator("ja", "common.live");

test.each([
  ["everything is there", {}, true],
  ["the title is blank", { title: "  " }, false],
  ["no folder is chosen", { projectId: "" }, false],
  ["the file is missing", { fileReady: false }, false],
  ["the member has no seat", { seatMissing: true }, false],
  ["it has begun", { starting: true, actionLabel: "Go" }, false],
])("%s", async (_, changes, canStart) => {
  const onStart = vi.fn();
  const { user } = renderKit(
    <RecordingSetupForm
      t={t}
      title="Standup"
      setTitle={vi.fn()}
      projects={[{ id: "a", name: "Team", kind: "shared" }]}
      projectId="a"
      setProjectId={vi.fn()}
      starting={false}
      error={null}
      onStart={onStart}
      onOpenSettings={vi.fn()}
      seatMissing={false}
      actionLabel="Go"
      fileInput={<input type="url" />}
      {...changes}
    />,
  );
  expect(screen.getByRole<HTMLButtonElement>("button", { name: "Go" }).disabled).toBe(!canStart);
  await user.type(document.querySelector("input[type=url]") as Element, "{Enter}");
  expect(onStart).toHaveBeenCalledTimes(canStart ? 1 : 0);
});
