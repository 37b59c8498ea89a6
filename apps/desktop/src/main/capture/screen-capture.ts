import type { DesktopCapturerSource, Streams } from "electron";
import type { DisplayMediaHandler, RequestTest } from "./trusted-request";

const CHOICE_TIMEOUT_MS = 60_000;

/**
 * Windows gives the computer's sound only together with a screen, so the first one is named for the user. Two
 * requests at once have no sensible answer: both are refused.
 */
export const createScreenCapture = (
  test: RequestTest,
  sources: () => Promise<readonly DesktopCapturerSource[]>,
): DisplayMediaHandler => {
  let settlePending: ((streams: Streams | null) => void) | null = null;

  return (request, callback) => {
    const isCurrent = test(request);
    if (!isCurrent) return callback(null);
    if (settlePending) {
      settlePending(null);
      return callback(null);
    }
    const settle = (streams: Streams | null): void => {
      if (settlePending !== settle) return;
      settlePending = null;
      clearTimeout(timer);
      callback(isCurrent() ? streams : null);
    };
    const timer = setTimeout(settle, CHOICE_TIMEOUT_MS, null);
    settlePending = settle;
    sources()
      .then((found) => found.find(({ id }) => id.startsWith("screen:")))
      .then((screen) => settle(screen ? { audio: "loopback", video: screen } : null))
      .catch(() => settle(null));
  };
};
