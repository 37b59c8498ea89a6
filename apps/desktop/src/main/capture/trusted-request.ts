import type { Session, WebContents } from "electron";
import type { TrustedWindowRegistry } from "../bridge/trusted-window-registry";

export type DisplayMediaHandler = NonNullable<Parameters<Session["setDisplayMediaRequestHandler"]>[0]>;
export type DisplayMediaRequest = Parameters<DisplayMediaHandler>[0];

/**
 * Tests who asks for the computer's sound: only the application's own page may, and only because its user has
 * pressed something. One press opens the way for as long as the document stays: a recording that was interrupted
 * first has to win its place at the service back, and by then the platform has forgotten the press. The answer tells
 * at any later moment whether it is still the same page at the same place.
 */
export const createRequestTest = (contents: WebContents, registry: TrustedWindowRegistry) => {
  /** The document whose user has had a capture opened. */
  let opened: number | undefined;

  return (request: DisplayMediaRequest): (() => boolean) | null => {
    const { frame, securityOrigin, userGesture, audioRequested, videoRequested } = request;
    const generation = registry.generationOf(contents.id);
    if (!frame || !generation || !audioRequested || !videoRequested) return null;
    if (!userGesture && generation !== opened) return null;
    const { url, origin } = frame;
    const isCurrent = (): boolean =>
      frame.url === url &&
      registry.trusts({ sender: contents, senderFrame: frame }, "getCapabilities", generation);
    if (![origin, `${origin}/`].includes(securityOrigin) || !isCurrent()) return null;
    opened = generation;
    return isCurrent;
  };
};

export type RequestTest = ReturnType<typeof createRequestTest>;
