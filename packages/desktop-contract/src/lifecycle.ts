import { among, type Guarded, integerFrom, isUuid, isUuidV4, nullable, recordOf } from "./record";

/** What the page and the shell tell each other before the window closes or the computer sleeps. */

/** What leaving the page now would harm. */
export const isDesktopProtection = recordOf(
  { reason: nullable(among(["unsaved", "recording", "busy"])), sessionId: nullable(isUuid) },
  {
    rule: ({ reason, sessionId }) =>
      reason === null ? sessionId === null : reason !== "recording" || sessionId !== null,
  },
);
export type DesktopProtection = Guarded<typeof isDesktopProtection>;

export const isDesktopCloseRequest = recordOf({
  id: isUuidV4,
  action: among(["close", "quit", "reload", "update"]),
});
export type DesktopCloseRequest = Guarded<typeof isDesktopCloseRequest>;

export const isDesktopCloseResolution = recordOf({ id: isUuidV4, decision: among(["cancel", "allow"]) });
export type DesktopCloseResolution = Guarded<typeof isDesktopCloseResolution>;

export const isDesktopPowerEvent = recordOf({
  kind: among(["suspend", "resume"]),
  /** Rises with every event. */
  sequence: integerFrom(1),
});
export type DesktopPowerEvent = Guarded<typeof isDesktopPowerEvent>;
