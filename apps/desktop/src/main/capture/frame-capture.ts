import type { DisplayMediaHandler, RequestTest } from "./trusted-request";

/** Gives the computer's sound with the page's own picture, which nobody has to choose. */
export const createFrameCapture =
  (test: RequestTest): DisplayMediaHandler =>
  (request, callback) =>
    callback(request.frame && test(request) ? { audio: "loopback", video: request.frame } : null);
