import { EventEmitter } from "node:events";
import type { IpcMainInvokeEvent, WebContents, WebFrameMain } from "electron";

interface FakeFrameOptions {
  readonly url: string;
  readonly origin?: string;
  readonly children?: readonly WebFrameMain[];
}

export interface FakeFrame extends WebFrameMain {
  /** What was sent to the frame. */
  readonly sent: (readonly [channel: string, ...payload: unknown[]])[];
}

export const fakeFrame = ({ url, origin = "rurove://app", children = [] }: FakeFrameOptions): FakeFrame => {
  const sent: FakeFrame["sent"] = [];
  const frame = { url, origin, sent, frames: children, framesInSubtree: [] as unknown[] };
  frame.framesInSubtree = [frame, ...children.flatMap((child) => child.framesInSubtree)];
  return Object.assign(frame, {
    send: (channel: string, ...payload: unknown[]) => sent.push([channel, ...payload]),
  }) as unknown as FakeFrame;
};

export interface FakePage {
  readonly contents: WebContents;
  /** Addresses that the shell has asked for, oldest first. */
  readonly loads: string[];
  /** Puts a document on show, as a commit does; answers its main frame. */
  show(url: string, frame?: Partial<FakeFrameOptions>): FakeFrame;
  /** The same document under another address. */
  move(url: string): void;
  destroy(): void;
  /** The main frame as the sender of a message. */
  sender(): IpcMainInvokeEvent;
}

let lastId = 0;

/** A window's page: what the shell reads and calls of `webContents`, moved by hand. */
export const fakePage = (): FakePage => {
  const loads: string[] = [];
  let mainFrame = fakeFrame({ url: "" });
  let destroyed = false;
  lastId += 1;
  const contents = Object.assign(new EventEmitter(), {
    id: lastId,
    isDestroyed: () => destroyed,
    getURL: () => mainFrame.url,
    async loadURL(url: string) {
      loads.push(url);
    },
    setWindowOpenHandler() {},
  });
  Object.defineProperty(contents, "mainFrame", { get: () => mainFrame });
  const page = contents as unknown as WebContents;
  return {
    contents: page,
    loads,
    show(url, frame) {
      mainFrame = fakeFrame({ url, ...frame });
      return mainFrame;
    },
    move: (url) => Object.assign(mainFrame, { url }),
    destroy() {
      destroyed = true;
    },
    sender: () => ({ sender: page, senderFrame: mainFrame }) as unknown as IpcMainInvokeEvent,
  };
};
