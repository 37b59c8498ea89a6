/** How long installing may take to close the window. */
const INSTALL_TIMEOUT_MS = 120_000;

/** Why an update that the page had agreed to is not installed after all. */
export type RetiredReason =
  | "protection_unreceived"
  | "owner_protected"
  | "native_install_refused"
  | "native_install_timeout"
  | "native_install_failed";

interface Shutdown {
  readonly ownerEpoch: unknown;
  readonly retired: (reason: RetiredReason) => void;
  readonly timer: NodeJS.Timeout;
  /** The updater is closing the window right now. */
  installing: boolean;
  closeStarted: boolean;
  ownerDestroyed: boolean;
}

/**
 * The one shutdown that runs unasked: an update may close the window once, and only as long as nothing has changed
 * since the page agreed. It outlives the page, because installing begins when the window is gone.
 */
export const createUpdateShutdown = (ownerEpoch: () => unknown) => {
  let shutdown: Shutdown | null = null;

  const end = (): Shutdown | null => {
    const ended = shutdown;
    clearTimeout(ended?.timer);
    shutdown = null;
    return ended;
  };

  /** False when there was nothing to call off. */
  const retire = (reason: RetiredReason): boolean => {
    const ended = end();
    ended?.retired(reason);
    return ended !== null;
  };

  return {
    retire,

    run(install: () => void, retired: (reason: RetiredReason) => void): void {
      const timer = setTimeout(retire, INSTALL_TIMEOUT_MS, "native_install_timeout");
      const own: Shutdown = {
        ownerEpoch: ownerEpoch(),
        retired,
        timer,
        installing: true,
        closeStarted: false,
        ownerDestroyed: false,
      };
      shutdown = own;
      try {
        install();
      } catch {
        retire("native_install_failed");
      }
      own.installing = false;
      if (shutdown === own && !own.closeStarted) retire("native_install_refused");
    },

    /** Whether this is the close that belongs to the shutdown. Any other gesture calls it off. */
    admits(action: string, protection: { readonly reason: string | null } | null): boolean {
      if (!shutdown) return false;
      if (!protection || shutdown.ownerEpoch !== ownerEpoch()) retire("protection_unreceived");
      else if (protection.reason !== null) retire("owner_protected");
      else if (action !== "close" || !shutdown.installing || shutdown.closeStarted) {
        retire("native_install_refused");
      } else {
        shutdown.closeStarted = true;
        return true;
      }
      return false;
    },

    /** The page has gone: as the shutdown wanted it, or for a reason of its own. */
    ownerGone(): void {
      if (shutdown?.closeStarted && shutdown.ownerEpoch === ownerEpoch()) shutdown.ownerDestroyed = true;
      else retire("protection_unreceived");
    },

    isClosing: (): boolean => shutdown?.closeStarted ?? false,
    isOwnerDestroyed: (): boolean => shutdown?.ownerDestroyed ?? false,

    /** True once, when the way is free to install. */
    complete(): boolean {
      if (!shutdown?.ownerDestroyed) return false;
      if (shutdown.ownerEpoch !== ownerEpoch()) {
        retire("protection_unreceived");
        return false;
      }
      end();
      return true;
    },
  };
};

export type UpdateShutdown = ReturnType<typeof createUpdateShutdown>;
