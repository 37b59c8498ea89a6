import type { Protection } from "../protection";

export interface AfterRecording {
  request(): void;
  forget(): void;
}

/**
 * Holds one action back while a recording runs. A font that cannot be read, say because a new version is being
 * installed, must not take the page and its recording away.
 */
export const createAfterRecording = (protection: Protection, run: () => void): AfterRecording => {
  let waiting = false;
  const settle = (): void => {
    if (!waiting || protection.isRecording()) return;
    waiting = false;
    run();
  };
  protection.onChange(() => {
    // A page that is being left has not reported the end of its recording.
    if (protection.current()) settle();
  });
  return {
    request() {
      waiting = true;
      settle();
    },
    forget() {
      waiting = false;
    },
  };
};
