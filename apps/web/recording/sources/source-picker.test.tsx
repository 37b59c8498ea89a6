import { screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { createTranslator } from "../../messages";
import { renderKit } from "../../ui/testing/render-kit";
import { SourcePicker } from "./source-picker";

const t = createTranslator("ja", "common.live");
const trigger = () => screen.getByRole("button", { name: new RegExp(`^${t("sourcePicker")}`) });
const props = { t, mode: "mic-only", level: 0, live: true, systemAudio: true, onChange: vi.fn() } as const;

test("where the computer's sound can't be recorded, only the microphone is offered", async () => {
  const onChange = vi.fn();
  const { user } = renderKit(<SourcePicker {...props} systemAudio={false} onChange={onChange} />);
  await user.click(trigger());
  for (const choice of screen.getAllByRole("menuitemradio")) await user.click(choice).catch(() => {});
  expect(onChange.mock.calls).toEqual([["mic-only"]]);
});

test("a switch that is under way keeps the focus and can't be started twice", async () => {
  const { user, rerender } = renderKit(<SourcePicker {...props} />);
  trigger().focus();
  rerender(<SourcePicker {...props} busy disabled />);
  await user.keyboard("{Enter}");
  expect(screen.queryByRole("menu")).toBeNull();
  expect(document.activeElement).toBe(trigger());
});
