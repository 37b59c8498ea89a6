import type { Rectangle } from "electron";
import { createClient, eventMask, type XClient, type XEvent } from "x11";

/** Names of the properties and messages that window managers and applications agree on. */
const ATOMS = [
  "ATOM",
  "CARDINAL",
  "UTF8_STRING",
  "WM_NORMAL_HINTS",
  "WM_SIZE_HINTS",
  "WM_STATE",
  "WM_TRANSIENT_FOR",
  "WINDOW",
  "_MOTIF_WM_HINTS",
  "_NET_ACTIVE_WINDOW",
  "_NET_CLIENT_LIST",
  "_NET_SUPPORTING_WM_CHECK",
  "_NET_WORKAREA",
  "_NET_WM_NAME",
  "_NET_WM_PID",
  "_NET_WM_STATE",
  "_NET_WM_STATE_ABOVE",
  "_NET_WM_STATE_FULLSCREEN",
  "_NET_WM_STATE_HIDDEN",
  "_NET_WM_STATE_MAXIMIZED_HORZ",
  "_NET_WM_STATE_MAXIMIZED_VERT",
  "_NET_WM_USER_TIME",
] as const;
export type Atom = (typeof ATOMS)[number];

export interface XDisplay {
  readonly client: XClient;
  readonly root: number;
  /** Tells the program that made a window: all its windows share the answer. */
  clientOf(window: number): number;
  readonly atoms: Record<Atom, number>;
  /** All top-level windows there are: those that the window manager has taken over, and the others. */
  windows(): Promise<{ id: number; width: number }[]>;
  onEvent(listener: (event: XEvent) => void): void;
  /** Where a window is on the display. Null when it is gone. */
  area(window: number): Promise<Rectangle | null>;
  /** Null when the window lacks it or is gone. */
  property(window: number, name: Atom): Promise<Buffer | null>;
  setProperty(window: number, name: Atom, type: Atom, data: Buffer | number[], format?: 8 | 32): void;
  /** Asks the window manager, as the owner of a window has to once it is managed. */
  request(window: number, message: Atom, data: number[]): void;
}

interface Screen {
  readonly client: XClient;
  readonly root: number;
  /** The bits of an id that each client counts by itself. */
  readonly mask: number;
}

export const openDisplay = async (name: string): Promise<XDisplay> => {
  const { client, root, mask } = await new Promise<Screen>((resolve, reject) => {
    createClient({ display: name, shm: false, disableBigRequests: true }, (error, display) => {
      const root = display?.screen[0]?.root;
      if (error || root === undefined) reject(error ?? new Error(`The display ${name} has no screen`));
      else resolve({ client: display.client, root, mask: display.resource_mask });
    });
  });
  // Windows of the browser come and go by themselves: what was meant for one that has gone is no fault.
  client.on("error", () => {});
  const pairs = ATOMS.map(
    (atom) =>
      new Promise<[Atom, number]>((resolve) => {
        client.InternAtom(false, atom, (_error, id) => resolve([atom, id]));
      }),
  );
  const atoms = Object.fromEntries(await Promise.all(pairs)) as Record<Atom, number>;

  const property = (window: number, name: Atom) =>
    new Promise<Buffer | null>((resolve) => {
      client.GetProperty(
        0,
        window,
        atoms[name],
        0,
        0,
        1024,
        (error, { data } = { data: Buffer.alloc(0) }) => {
          resolve(error || data.length === 0 ? null : data);
          return true;
        },
      );
    });

  return {
    client,
    root,
    clientOf: (window) => window & ~mask,
    atoms,
    onEvent: (listener) => void client.on("event", listener),
    property,
    area: (window) =>
      new Promise((resolve) => {
        client.GetGeometry(window, (gone, size) => {
          if (gone) resolve(null);
          else
            client.TranslateCoordinates(window, root, 0, 0, (goneNow, place) => {
              resolve(
                goneNow ? null : { x: place.destX, y: place.destY, width: size.width, height: size.height },
              );
              return true;
            });
          return true;
        });
      }),
    async windows() {
      const managed = await property(root, "_NET_CLIENT_LIST");
      const others = await new Promise<number[]>((resolve) => {
        client.QueryTree(root, (_error, { children }) => resolve(children));
      });
      const ids = [...new Uint32Array(Uint8Array.from(managed ?? []).buffer), ...others];
      const widths = ids.map(
        (id) =>
          new Promise<number>((resolve) => {
            client.GetGeometry(id, (error, geometry) => {
              resolve(error ? 0 : geometry.width);
              return true;
            });
          }),
      );
      return (await Promise.all(widths)).map((width, index) => ({ id: ids[index] ?? 0, width }));
    },
    setProperty: (window, name, type, data, format = 32) =>
      client.ChangeProperty(0, window, atoms[name], atoms[type], format, data),
    request: (window, message, data) => client.SendClientMessage(root, window, atoms[message], 32, data),
  };
};

export { eventMask, type XEvent };
