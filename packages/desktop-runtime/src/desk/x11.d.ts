/** The package brings no types; this is the part of it that we use. */
declare module "x11" {
  import type { EventEmitter } from "node:events";

  export interface XEvent {
    name: string;
    wid: number;
    parent: number;
    atom: number;
    width: number;
    height: number;
    overrideRedirect: boolean;
  }

  export interface XProperty {
    data: Buffer;
  }

  type Reply<Value> = (error: Error | null, value: Value) => unknown;

  export interface XClient extends EventEmitter {
    readonly stream: import("node:net").Socket;
    AllocID(): number;
    CreateWindow(
      wid: number,
      parent: number,
      x: number,
      y: number,
      width: number,
      height: number,
      borderWidth: number,
      depth: number,
      windowClass: number,
      visual: number,
      values: { overrideRedirect?: number },
    ): void;
    ChangeWindowAttributes(wid: number, values: { eventMask?: number; backgroundPixmap?: number }): void;
    ConfigureWindow(wid: number, values: { x?: number; y?: number; width?: number; height?: number }): void;
    ReparentWindow(wid: number, parent: number, x: number, y: number): void;
    MapWindow(wid: number): void;
    UnmapWindow(wid: number): void;
    InternAtom(onlyIfExists: boolean, name: string, reply: Reply<number>): void;
    GetGeometry(wid: number, reply: Reply<{ width: number; height: number }>): void;
    TranslateCoordinates(
      from: number,
      to: number,
      x: number,
      y: number,
      reply: Reply<{ destX: number; destY: number }>,
    ): void;
    QueryTree(wid: number, reply: Reply<{ children: number[] }>): void;
    GetProperty(
      remove: number,
      wid: number,
      property: number,
      type: number,
      offset: number,
      length: number,
      reply: Reply<XProperty>,
    ): void;
    ChangeProperty(
      mode: number,
      wid: number,
      property: number,
      type: number,
      format: number,
      data: Buffer | number[],
    ): void;
    SendEvent(destination: number, propagate: boolean, eventMask: number, event: object): void;
    SendClientMessage(destination: number, wid: number, type: number, format: number, data: number[]): void;
  }

  export function createClient(
    options: { display?: string; shm?: boolean; disableBigRequests?: boolean },
    ready: (
      error: Error | undefined,
      display: { client: XClient; resource_mask: number; screen: { root: number }[] },
    ) => void,
  ): XClient;

  export const eventMask: {
    StructureNotify: number;
    SubstructureNotify: number;
    SubstructureRedirect: number;
    PropertyChange: number;
    KeyPress: number;
    KeyRelease: number;
  };
}
