import { screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { createTranslator } from "../../messages";
import { renderKit } from "../../ui/testing/render-kit";
import { RecordingTransport, transportTexts } from "./recording-transport";

const t = createTranslator("ja", "common.live");

test.each([
  ["recording", "pause"],
  // Who wants to say something in private needs no network for that.
  ["reconnecting", "pause"],
  ["paused", "resume"],
  // The microphone is closed: a button that says "pause" would open it.
  ["interrupted", "resume"],
] as const)("while %s the button says %s", async (state, label) => {
  const onTogglePause = vi.fn();
  const texts = transportTexts(t, state);
  const props = { state, elapsedMs: 0, ...texts, onTogglePause, onStop: vi.fn() };
  const { user, rerender } = renderKit(<RecordingTransport {...props} />);
  await user.click(screen.getByRole("button", { name: t(label) }));
  expect(onTogglePause).toHaveBeenCalledOnce();

  rerender(<RecordingTransport {...props} busy />);
  await user.keyboard("{Enter}");
  expect(onTogglePause).toHaveBeenCalledOnce();
  expect(document.activeElement).toBe(screen.getByRole("button", { name: t(label) }));
});
