let wanted = false;
let lock: WakeLockSentinel | null = null;

const renew = async () => {
  if (wanted && document.visibilityState === "visible") lock = await navigator.wakeLock.request("screen");
};

/** The browser gives the lock up whenever the window is minimised. */
export const keepAwake = (on: boolean): void => {
  wanted = on;
  document.removeEventListener("visibilitychange", renew);
  if (on) document.addEventListener("visibilitychange", renew);
  else void lock?.release();
  renew().catch(() => {});
};
