import type { DesktopCapturerSource, Streams } from "electron";
import { type DisplayMediaHandler, REFUSED, type RequestTest } from "./trusted-request";

const CHOICE_TIMEOUT_MS = 60_000;

/**
 * Windows gives the computer's sound only together with a screen, so the first one is named for the user. Two
 * requests at once have no sensible answer: both are refused.
 */
export const createScreenCapture = (
  test: RequestTest,
  sources: () => Promise<readonly DesktopCapturerSource[]>,
): DisplayMediaHandler => {
  let settlePending: ((streams: Streams) => void) | null = null;

  return (request, callback) => {
    const isCurrent = test(request);
    if (!isCurrent || settlePending) {
      settlePending?.(REFUSED);
      callback(REFUSED);
      return;
    }
    const settle = (streams: Streams): void => {
      if (settlePending !== settle) return;
      settlePending = null;
      clearTimeout(timer);
      callback(isCurrent() ? streams : REFUSED);
    };
    const timer = setTimeout(settle, CHOICE_TIMEOUT_MS, REFUSED);
    settlePending = settle;
    sources()
      .then((found) => found.find(({ id }) => id.startsWith("screen:")))
      .then((screen) => settle(screen ? { audio: "loopback", video: screen } : REFUSED))
      .catch(() => settle(REFUSED));
  };
};
