import { createClient, eventMask, type XClient, type XEvent } from "x11";

/** Names of the properties and messages that window managers and applications agree on. */
const ATOMS = [
  "CARDINAL",
  "ATOM",
  "UTF8_STRING",
  "WM_NORMAL_HINTS",
  "WM_SIZE_HINTS",
  "_MOTIF_WM_HINTS",
  "_NET_ACTIVE_WINDOW",
  "_NET_WORKAREA",
  "_NET_WM_NAME",
  "_NET_WM_PID",
  "_NET_WM_STATE",
  "_NET_WM_STATE_ABOVE",
  "_NET_WM_STATE_MAXIMIZED_HORZ",
  "_NET_WM_STATE_MAXIMIZED_VERT",
] as const;
export type Atom = (typeof ATOMS)[number];

export interface XDisplay {
  readonly client: XClient;
  readonly root: number;
  readonly atoms: Record<Atom, number>;
  onEvent(listener: (event: XEvent) => void): void;
  /** Null when the window lacks it or is gone. */
  property(window: number, name: Atom): Promise<Buffer | null>;
  setProperty(window: number, name: Atom, type: Atom, data: Buffer | number[], format?: 8 | 32): void;
  /** Asks the window manager, as the owner of a window has to once it is managed. */
  request(window: number, message: Atom, data: number[]): void;
}

export const openDisplay = async (name: string): Promise<XDisplay> => {
  const { client, root } = await new Promise<{ client: XClient; root: number }>((resolve, reject) => {
    createClient({ display: name, shm: false, disableBigRequests: true }, (error, display) => {
      const root = display?.screen[0]?.root;
      if (error || root === undefined) reject(error ?? new Error(`The display ${name} has no screen`));
      else resolve({ client: display.client, root });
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

  return {
    client,
    root,
    atoms,
    onEvent: (listener) => void client.on("event", listener),
    property: (window, name) =>
      new Promise((resolve) => {
        client.GetProperty(0, window, atoms[name], 0, 0, 1024, (error, property) => {
          resolve(error || property.data.length === 0 ? null : property.data);
          return true;
        });
      }),
    setProperty: (window, name, type, data, format = 32) =>
      client.ChangeProperty(0, window, atoms[name], atoms[type], format, data),
    request: (window, message, data) => client.SendClientMessage(root, window, atoms[message], 32, data),
  };
};

export { eventMask };
