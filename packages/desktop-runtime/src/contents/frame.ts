import type * as Electron from "electron";
import type { ToPage } from "../page/messages";
import type { Packer } from "../page/packing";
import { whole } from "../whole";

type Surface =
  | "url"
  | "origin"
  | "parent"
  | "top"
  | "frames"
  | "framesInSubtree"
  | "frameToken"
  | "detached"
  | "isDestroyed"
  | "send";

export interface CommittedDocument {
  readonly url: string;
  readonly origin: string;
  /** Names this one document. */
  readonly token: string;
}

/**
 * One committed document in its place in the page: whatever replaces it gets an object of its own. Only the empty
 * document that every frame starts with shares its object with the first one that is loaded.
 */
export class Frame implements Pick<Electron.WebFrameMain, Surface> {
  url = "about:blank";
  origin: string;
  frameToken = "";
  detached = false;
  readonly children = new Set<Frame>();
  readonly #parent: Frame | null;
  readonly #packer: Packer;
  #deliver: ((message: ToPage) => void) | null = null;
  /** What was sent before the document's bridge world could take it. */
  readonly #waiting: ToPage[] = [];

  constructor(parent: Frame | null, packer: Packer) {
    this.#parent = parent;
    this.#packer = packer;
    this.origin = parent?.origin ?? "null";
  }

  get parent(): Electron.WebFrameMain | null {
    return this.#parent && shown(this.#parent);
  }

  get top(): Electron.WebFrameMain {
    return this.#parent ? this.#parent.top : shown(this);
  }

  get frames(): Electron.WebFrameMain[] {
    return [...this.children].map(shown);
  }

  get framesInSubtree(): Electron.WebFrameMain[] {
    return [shown(this), ...[...this.children].flatMap((child) => child.framesInSubtree)];
  }

  /** The first document of a new frame. */
  load({ url, origin, token }: CommittedDocument): void {
    this.url = url;
    this.origin = origin;
    this.frameToken = token;
  }

  isDestroyed(): boolean {
    return this.detached;
  }

  send(channel: string, ...args: unknown[]): void {
    this.post({ kind: "message", channel, args: this.#packer.pack(args) });
  }

  post(message: ToPage): void {
    if (this.detached) return;
    if (this.#deliver) this.#deliver(message);
    else this.#waiting.push(message);
  }

  /** The document's bridge world has started. */
  connect(deliver: (message: ToPage) => void): void {
    this.#deliver = deliver;
    for (const message of this.#waiting.splice(0)) deliver(message);
  }

  /** The document has gone, with everything inside it. */
  detach(): void {
    this.detached = true;
    for (const child of this.children) child.detach();
    this.#parent?.children.delete(this);
  }
}

export const shown = (frame: Frame) => whole<Electron.WebFrameMain>(frame);
