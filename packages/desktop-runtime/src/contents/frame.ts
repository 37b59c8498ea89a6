import type * as Electron from "electron";
import type { ByteConnection } from "../ipc/byte-server";
import { type ByteTransfer, createByteTransfer } from "../page/byte-transfer";
import type { ToPage } from "../page/messages";
import { createPacker, type Packer } from "../page/packing";
import { whole } from "../whole";
import { base64 } from "./base64";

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
  /** Large arrays on their way from and to this document. */
  readonly bytes: ByteTransfer;
  readonly packer: Packer;
  readonly #parent: Frame | null;
  #deliver: ((message: ToPage) => void) | null = null;
  /** What was sent before the document's bridge world could take it. */
  readonly #waiting: ToPage[] = [];

  constructor(parent: Frame | null, connection: Pick<ByteConnection, "deliver">) {
    this.#parent = parent;
    this.bytes = createByteTransfer({
      want: (number, from) => this.post({ kind: "want", number, from }),
      deliver: (piece) => {
        if (!connection.deliver(piece)) this.post({ kind: "piece", piece: base64.encode(piece) });
      },
    });
    this.packer = createPacker(base64, {
      fetch: this.bytes.fetch,
      // The application may use its buffer again at once.
      offer: (bytes) => this.bytes.offer(bytes.slice()),
    });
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
    this.post({ kind: "message", channel, args: this.packer.pack(args) });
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
    this.bytes.cancel();
    for (const child of this.children) child.detach();
    this.#parent?.children.delete(this);
  }
}

export const shown = (frame: Frame) => whole<Electron.WebFrameMain>(frame);
