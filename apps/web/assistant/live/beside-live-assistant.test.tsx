import type { ApiClient } from "@rurove/api-client/create-client";
import { screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { registerApiClient } from "../../service/registry";
import { createLiveTranscript } from "../../transcript/live/create-live-transcript";
import { renderKit } from "../../ui/testing/render-kit";
import { useAssistant } from "../use-assistant";
import { BesideLiveAssistant } from "./beside-live-assistant";
import type { LiveAssistant } from "./use-live-assistant";

const words = createLiveTranscript();

const close = vi.fn();

function Recording({ wasOpened }: { wasOpened: boolean }) {
  const controller = useAssistant(null, "live", "ja", null, null);
  const assistant = { controller, words, wasOpened, close, isShown: true } as unknown as LiveAssistant;
  return (
    <BesideLiveAssistant assistant={assistant}>
      {/* biome-ignore lint/a11y/noAutofocus: somebody types while it opens */}
      <input autoFocus aria-label="title" />
    </BesideLiveAssistant>
  );
}

test.each([
  ["by hand is ready for a question", true, "質問や指示"],
  ["by itself leaves the focus where it is", false, "title"],
])("an assistant that opens %s while a meeting is recorded", (_, wasOpened, focused) => {
  registerApiClient({} as ApiClient);
  renderKit(<Recording wasOpened={wasOpened} />);
  expect(document.activeElement?.getAttribute("aria-label")).toBe(focused);
  expect(screen.getByRole("log").getAttribute("aria-live")).toBe("off");
});

test("Escape closes the assistant for whoever is in it, and nobody else's", async () => {
  registerApiClient({} as ApiClient);
  const { user } = renderKit(<Recording wasOpened={false} />);
  await user.keyboard("{Escape}");
  expect(close).not.toHaveBeenCalled();
  await user.click(screen.getByRole("textbox", { name: "質問や指示" }));
  await user.keyboard("{Escape}");
  expect(close).toHaveBeenCalledOnce();
});
