export interface AfterRecording {
  request(): void;
  /** To be called whenever the page reports what it is doing. */
  settle(): void;
  forget(): void;
}

/**
 * Holds one action back while a recording runs. A font that cannot be read, say because a new version is being
 * installed, must not take the page and its recording away.
 */
export const createAfterRecording = (options: { isRecording(): boolean; run(): void }): AfterRecording => {
  let waiting = false;
  const settle = (): void => {
    if (!waiting || options.isRecording()) return;
    waiting = false;
    options.run();
  };
  return {
    request() {
      waiting = true;
      settle();
    },
    settle,
    forget() {
      waiting = false;
    },
  };
};
