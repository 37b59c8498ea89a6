/** What takes more of the screen, the pointer or the display's power than a window has by itself. */
export type WindowRight = "fullscreen" | "pointerLock" | "screen-wake-lock";

type Method = (this: unknown, ...args: unknown[]) => Promise<unknown>;

const METHODS: readonly [owner: object, name: string, right: WindowRight][] = [
  [Element.prototype, "requestFullscreen", "fullscreen"],
  [Element.prototype, "webkitRequestFullscreen", "fullscreen"],
  [Element.prototype, "webkitRequestFullScreen", "fullscreen"],
  [Element.prototype, "requestPointerLock", "pointerLock"],
  [WakeLock.prototype, "request", "screen-wake-lock"],
];

/** The browser grants these without asking anybody, so the question is put here. */
export const askForWindowRights = (mayUse: (right: WindowRight) => Promise<boolean>): void => {
  for (const [owner, name, right] of METHODS) {
    const method = owner[name as keyof typeof owner] as Method;
    Object.defineProperty(owner, name, {
      value: async function (this: unknown, ...args: unknown[]) {
        if (!(await mayUse(right))) throw new DOMException("Permission denied", "NotAllowedError");
        return method.apply(this, args);
      },
    });
  }
};
