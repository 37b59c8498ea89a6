import { expect, test, vi } from "vitest";
import { createAfterRecording } from "./after-recording";

test("what would end a recording waits for its end, and is forgotten with its page", () => {
  let isRecording = true;
  const run = vi.fn();
  const waiting = createAfterRecording({ isRecording: () => isRecording, run });
  waiting.request();
  waiting.settle();
  expect(run).not.toHaveBeenCalled();
  isRecording = false;
  waiting.settle();
  waiting.settle();
  expect(run).toHaveBeenCalledOnce();

  isRecording = true;
  waiting.request();
  waiting.forget();
  isRecording = false;
  waiting.settle();
  expect(run).toHaveBeenCalledOnce();
});
