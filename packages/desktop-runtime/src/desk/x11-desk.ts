import { setTimeout as sleep } from "node:timers/promises";
import type { Desk, DeskWindow, WindowSight, WindowState } from "./desk";
import { eventMask, openDisplay, type XDisplay, type XEvent } from "./x-display";

/** How the window manager tells a request of the user's own application from one of a pager. */
const FROM_APPLICATION = 1;
const FROM_USER = 2;

/** Flag and place of the smallest size in WM_NORMAL_HINTS. */
const MIN_SIZE = { flag: 16, width: 20, height: 24 };

/** Windows of the browser that never show are all made in this size. */
const HELPER_SIZE = 10;

/** Where they are on every keypad, and what marks them as ours: Ctrl, Num Lock and Caps Lock together. */
const ZOOM_KEYS = { in: 86, out: 82, reset: 90 };
const OUR_MODIFIERS = 0b10110;

/** What WM_STATE says of a window that is in nobody's hands. */
const WITHDRAWN = 0;

/** A window manager that has hung itself up must not keep a window from showing. */
const MANAGER_PATIENCE_MS = 3000;
const LOOK_MS = 5;

interface ManagedWindow extends DeskWindow {
  hear(event: XEvent): void;
}

const createDeskWindow = (
  display: XDisplay,
  window: number,
  /** Windows that nobody shall see. */
  nested: Set<number>,
  keepInFront: (pid: number) => void,
): ManagedWindow => {
  const { client, root, atoms } = display;
  let minimum: { width: number; height: number } | null = null;
  /** In the window manager's hands. When it lets go of a window, it wipes out the states, which is nobody's wish. */
  let taken = false;
  let listener = (_now: WindowSight) => {};

  const stateOf = async (): Promise<WindowState> => {
    const data = await display.property(window, "_NET_WM_STATE");
    const found = new Set(new Uint32Array(Uint8Array.from(data ?? []).buffer));
    if (found.has(atoms._NET_WM_STATE_HIDDEN)) return "minimized";
    if (found.has(atoms._NET_WM_STATE_FULLSCREEN)) return "fullscreen";
    const isWhole =
      found.has(atoms._NET_WM_STATE_MAXIMIZED_HORZ) && found.has(atoms._NET_WM_STATE_MAXIMIZED_VERT);
    return isWhole ? "maximized" : "normal";
  };
  const tellChange = async () => {
    const [area, state] = await Promise.all([display.area(window), stateOf()]);
    if (area) listener({ area, state });
  };

  /** The browser rewrites these hints whenever it thinks of them, and forgets ours. */
  const keepMinimumSize = async () => {
    const hints = await display.property(window, "WM_NORMAL_HINTS");
    if (!minimum || !hints || hints.readUInt32LE(MIN_SIZE.width) === minimum.width) return;
    const changed = Buffer.from(hints);
    changed.writeUInt32LE(hints.readUInt32LE(0) | MIN_SIZE.flag, 0);
    changed.writeUInt32LE(minimum.width, MIN_SIZE.width);
    changed.writeUInt32LE(minimum.height, MIN_SIZE.height);
    display.setProperty(window, "WM_NORMAL_HINTS", "WM_SIZE_HINTS", changed);
  };

  client.ChangeWindowAttributes(window, {
    eventMask: eventMask.StructureNotify | eventMask.PropertyChange,
  });

  const states = { above: false, maximized: false };
  /** Read by the window manager when it takes a window over; from then on it wants to be asked. */
  const writeStates = () =>
    display.setProperty(window, "_NET_WM_STATE", "ATOM", [
      ...(states.above ? [atoms._NET_WM_STATE_ABOVE] : []),
      ...(states.maximized ? [atoms._NET_WM_STATE_MAXIMIZED_HORZ, atoms._NET_WM_STATE_MAXIMIZED_VERT] : []),
    ]);

  const hasManager = async (): Promise<boolean> =>
    (await display.property(root, "_NET_SUPPORTING_WM_CHECK")) !== null;
  const isManaged = async (): Promise<boolean> => {
    const state = await display.property(window, "WM_STATE");
    return state !== null && state.readUInt32LE(0) !== WITHDRAWN;
  };

  /**
   * The window manager takes a window over and lets it go in its own time, and wipes out what it knew of it when it
   * does. Whatever we want next has to wait for that.
   */
  const untilManaged = async (wanted: boolean): Promise<void> => {
    const deadline = performance.now() + MANAGER_PATIENCE_MS;
    while ((await isManaged()) !== wanted && (await hasManager()) && performance.now() < deadline) {
      await sleep(LOOK_MS);
    }
  };

  let turn: Promise<void> = Promise.resolve();
  const inTurn = (act: () => void | Promise<void>): Promise<void> => {
    turn = turn.then(act);
    return turn;
  };

  return {
    hear({ name, atom }) {
      if (atom === atoms.WM_NORMAL_HINTS) void keepMinimumSize();
      if (taken && (name === "ConfigureNotify" || atom === atoms._NET_WM_STATE)) void tellChange();
    },
    show: ({ x, y, maximized, focused }) =>
      inTurn(async () => {
        if (nested.delete(window)) {
          // Otherwise the server fills it with a plain colour until the page is drawn.
          client.ChangeWindowAttributes(window, { backgroundPixmap: 0 });
          client.UnmapWindow(window);
          client.ReparentWindow(window, root, x, y);
        }
        if (!taken) {
          await untilManaged(false);
          states.maximized = maximized;
          writeStates();
        }
        // Nobody asked for it, says this, and so it takes the keyboard from nobody.
        if (!focused) display.setProperty(window, "_NET_WM_USER_TIME", "CARDINAL", [0]);
        client.MapWindow(window);
        if (focused) display.request(window, "_NET_ACTIVE_WINDOW", [FROM_USER, 0, 0]);
        if (taken) return;
        await untilManaged(true);
        taken = true;
        void tellChange();
      }),
    hide: () =>
      inTurn(() => {
        taken = false;
        client.UnmapWindow(window);
        // The window manager takes its frame away only when it is told as well.
        client.SendEvent(root, false, eventMask.SubstructureRedirect | eventMask.SubstructureNotify, {
          name: "UnmapNotify",
          event: root,
          wid: window,
          fromConfigure: false,
        });
      }),
    setAlwaysOnTop: (on) =>
      inTurn(() => {
        states.above = on;
        if (!taken) writeStates();
        else
          display.request(window, "_NET_WM_STATE", [
            on ? 1 : 0,
            atoms._NET_WM_STATE_ABOVE,
            0,
            FROM_APPLICATION,
          ]);
      }),
    setTitle: (title) => display.setProperty(window, "_NET_WM_NAME", "UTF8_STRING", Buffer.from(title), 8),
    zoom(name) {
      const key = {
        keycode: ZOOM_KEYS[name],
        buttons: OUR_MODIFIERS,
        time: 0,
        root,
        wid: window,
        child: 0,
      };
      const place = { rootx: 0, rooty: 0, x: 0, y: 0, sameScreen: 1 };
      client.SendEvent(window, false, eventMask.KeyPress, { name: "KeyPress", ...key, ...place });
      client.SendEvent(window, false, eventMask.KeyRelease, { name: "KeyRelease", ...key, ...place });
    },
    removeFrame: () => display.setProperty(window, "_MOTIF_WM_HINTS", "_MOTIF_WM_HINTS", [2, 0, 0, 0, 0]),
    setMinimumSize(size) {
      minimum = size;
      void keepMinimumSize();
    },
    keepInFront,
    onChange(changed) {
      listener = changed;
    },
  };
};

/**
 * The browser shows each window the moment it has made it, empty and at a place of its own choice. So every new
 * window is moved into a parent that never shows, as soon as it exists; the page loads and paints there, and
 * showing the window takes it out.
 */
export const createX11Desk = async (displayName: string, browserPid: number): Promise<Desk> => {
  const display = await openDisplay(displayName);
  const { client, root, atoms, clientOf } = display;
  /** Windows that nobody has asked for yet, and those that somebody has. */
  const titles = new Map<number, string>();
  const managed = new Map<number, ManagedWindow>();
  const awaited = new Map<string, (window: DeskWindow) => void>();
  /** Processes that show a dialog, and the window that each belongs to. */
  const dialogs = new Map<number, number>();
  /** The X client that the browser's windows belong to. File dialogs come from another one. */
  let owner: number | null = null;
  let screensChanged = () => {};

  const nested = new Set<number>();
  const nest = client.AllocID();
  client.CreateWindow(nest, root, -100, -100, 10, 10, 0, 0, 0, 0, { overrideRedirect: 1 });

  const pair = () => {
    for (const [window, title] of titles) {
      for (const [text, resolve] of awaited) {
        if (!title.includes(text)) continue;
        titles.delete(window);
        awaited.delete(text);
        const found = createDeskWindow(display, window, nested, (pid) => void dialogs.set(pid, window));
        managed.set(window, found);
        resolve(found);
      }
    }
  };

  const readTitle = async (window: number) => {
    const title = await display.property(window, "_NET_WM_NAME");
    if (title && titles.has(window)) titles.set(window, title.toString("utf8"));
    pair();
  };

  /** Windows of which we do not know yet whose they are. */
  const undecided = new Set<number>();

  /** Programs say whose their windows are, or that they are nobody's, whenever they think of it. */
  const tie = async (window: number, parent: number) => {
    const current = await display.property(window, "WM_TRANSIENT_FOR");
    if (current?.readUInt32LE(0) !== parent)
      display.setProperty(window, "WM_TRANSIENT_FOR", "WINDOW", [parent]);
  };

  const takeIn = async (window: number) => {
    const pid = (await display.property(window, "_NET_WM_PID"))?.readUInt32LE(0) ?? 0;
    const parent = dialogs.get(pid);
    if (parent) await tie(window, parent);
    if (pid !== browserPid || !undecided.delete(window)) return;
    owner ??= clientOf(window);
    if (clientOf(window) !== owner) return;
    nested.add(window);
    client.ReparentWindow(window, nest, 0, 0);
    titles.set(window, "");
    await readTitle(window);
  };

  const consider = (window: number, width: number) => {
    if (width === HELPER_SIZE) return;
    undecided.add(window);
    client.ChangeWindowAttributes(window, {
      eventMask: eventMask.StructureNotify | eventMask.PropertyChange,
    });
    void takeIn(window);
  };

  /** On a busy computer the browser may have made its first window before we listened. */
  const lookForFirst = async () => {
    for (const { id, width } of await display.windows()) if (owner === null) consider(id, width);
  };

  display.onEvent((event) => {
    const { name, wid: window } = event;
    managed.get(window)?.hear(event);
    if (name === "CreateNotify") {
      if (event.parent === root && !event.overrideRedirect) consider(window, event.width);
    } else if (name === "ReparentNotify") {
      // The window manager was asked to show it before we took it, and has only now come to that.
      if (event.parent !== nest && nested.has(window)) client.ReparentWindow(window, nest, 0, 0);
    } else if (name === "DestroyNotify") {
      nested.delete(window);
      undecided.delete(window);
      titles.delete(window);
      managed.delete(window);
    } else if (name === "PropertyNotify") {
      if (event.atom === atoms._NET_WORKAREA) screensChanged();
      // While the window manager takes it over, it stands neither among its windows nor among the others.
      if (event.atom === atoms._NET_CLIENT_LIST && owner === null) void lookForFirst();
      if ([atoms._NET_WM_PID, atoms.WM_TRANSIENT_FOR].includes(event.atom) && undecided.has(window))
        void takeIn(window);
      if (event.atom === atoms._NET_WM_NAME && titles.has(window)) void readTitle(window);
    }
  });
  client.ChangeWindowAttributes(root, { eventMask: eventMask.SubstructureNotify | eventMask.PropertyChange });
  await lookForFirst();

  return {
    windowTitled: (text) =>
      new Promise((resolve) => {
        awaited.set(text, resolve);
        pair();
      }),
    async arrangement() {
      const workArea = await display.property(root, "_NET_WORKAREA");
      const { width = 0, height = 0 } = (await display.area(root)) ?? {};
      return `${width}x${height} ${workArea?.toString("hex")}`;
    },
    onScreensChange(listener) {
      screensChanged = listener;
    },
    dispose: () => client.stream.end(),
  };
};
