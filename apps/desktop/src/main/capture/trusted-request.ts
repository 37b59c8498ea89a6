import type { Session, WebContents } from "electron";
import type { TrustedWindowRegistry } from "../bridge/trusted-window-registry";

export type DisplayMediaHandler = NonNullable<Parameters<Session["setDisplayMediaRequestHandler"]>[0]>;
export type DisplayMediaRequest = Parameters<DisplayMediaHandler>[0];

/**
 * Tests who asks for the computer's sound: only the application's own page may, and only because its user has just
 * pressed something. The answer tells at any later moment whether it is still the same page at the same place.
 */
export const createRequestTest =
  (contents: WebContents, registry: TrustedWindowRegistry) =>
  (request: DisplayMediaRequest): (() => boolean) | null => {
    const { frame, securityOrigin, userGesture, audioRequested, videoRequested } = request;
    if (!frame || !userGesture || !audioRequested || !videoRequested) return null;
    const { url, origin } = frame;
    const generation = registry.generationOf(contents.id);
    const isCurrent = (): boolean =>
      frame.url === url &&
      registry.trusts({ sender: contents, senderFrame: frame }, "getCapabilities", generation);
    return [origin, `${origin}/`].includes(securityOrigin) && isCurrent() ? isCurrent : null;
  };

export type RequestTest = ReturnType<typeof createRequestTest>;
