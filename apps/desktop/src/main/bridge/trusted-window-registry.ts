import { DESKTOP_EVENTS, DESKTOP_METHODS, type DesktopPage } from "@rurove/desktop-contract/bridge";
import { LOCAL_APP_ORIGIN } from "@rurove/desktop-contract/paths";
import type { WebContents, WebFrameMain } from "electron";
import { MAIN_PAGE_RIGHTS, type Right } from "../../wire/channels";
import { isLocalMainDocument, isLocalMiniDocument, localDocumentKey } from "../../wire/local-documents";
import { DesktopHandlerError } from "./desktop-error";

export type DocumentKind = DesktopPage;

/** Which page may use what. */
const PAGES: ReadonlyMap<string, DocumentKind> = new Map([
  ...Object.entries({ ...DESKTOP_METHODS, ...DESKTOP_EVENTS }).map(
    ([name, { page }]) => [name, page] as const,
  ),
  ...MAIN_PAGE_RIGHTS.map((right) => [right, "main"] as const),
]);

const isDocumentOf: Record<DocumentKind, (url: string) => boolean> = {
  main: isLocalMainDocument,
  mini: isLocalMiniDocument,
};

/** Who sent a message. Modules that test a document by themselves name its contents and their main frame. */
export interface Sender {
  readonly sender: WebContents;
  readonly senderFrame: WebFrameMain | null;
}

export interface TrustedDocument {
  readonly contents: WebContents;
  readonly kind: DocumentKind;
  readonly frame: WebFrameMain;
  readonly documentUrl: string;
  /** Names this one committed document; never given again. */
  readonly generation: number;
}

export interface TrustedWindowRegistryOptions {
  /** The one kind of frame that may stand inside the main document: a preview admitted for this generation. */
  trustedPreviewChild(frame: WebFrameMain, generation: number): boolean;
}

/**
 * Knows which committed documents are the application's own. Every request, event and private channel is tested
 * here, and again whenever time has passed: the page behind a window can change at any await.
 */
export class TrustedWindowRegistry {
  readonly #options: TrustedWindowRegistryOptions;
  readonly #active = new Map<number, TrustedDocument>();
  /** Documents that a navigation may be about to replace. */
  readonly #suspended = new Map<number, TrustedDocument>();
  #generation = 0;

  constructor(options: TrustedWindowRegistryOptions) {
    this.#options = options;
  }

  /** For the document that has just committed. */
  register(contents: WebContents, kind: DocumentKind): number {
    this.#generation += 1;
    this.#suspended.delete(contents.id);
    this.#active.set(contents.id, {
      contents,
      kind,
      frame: contents.mainFrame,
      documentUrl: contents.mainFrame.url,
      generation: this.#generation,
    });
    return this.#generation;
  }

  revoke(id: number): void {
    this.#active.delete(id);
    this.#suspended.delete(id);
  }

  /** The document keeps its generation, should the navigation leave it in place. */
  suspend(id: number): void {
    const document = this.#active.get(id);
    if (!document) return;
    this.#active.delete(id);
    this.#suspended.set(id, document);
  }

  /** Trusts a suspended document again if it is still the one on show. */
  reconcile(contents: WebContents, kind: DocumentKind): boolean {
    const document = this.#active.get(contents.id) ?? this.#suspended.get(contents.id);
    if (!document || document.contents !== contents || document.kind !== kind) return false;
    if (contents.isDestroyed() || !isOnShow(document)) return false;
    this.#suspended.delete(contents.id);
    this.#active.set(contents.id, document);
    return true;
  }

  generationOf(id: number): number | undefined {
    return this.#active.get(id)?.generation;
  }

  /** The sender's document, or a refusal with "untrusted_sender". */
  assert(event: Sender, right: Right, generation?: number): TrustedDocument {
    const document = this.#active.get(event.sender.id);
    try {
      if (document && this.#mayUse(document, event, right, generation)) return document;
    } catch {
      // A frame that has gone cannot be read.
    }
    throw new DesktopHandlerError("untrusted_sender");
  }

  trusts(event: Sender, right: Right, generation?: number): boolean {
    try {
      this.assert(event, right, generation);
      return true;
    } catch {
      return false;
    }
  }

  #mayUse(
    document: TrustedDocument,
    { sender, senderFrame }: Sender,
    right: Right,
    generation = document.generation,
  ): boolean {
    return (
      document.contents === sender &&
      !sender.isDestroyed() &&
      senderFrame === document.frame &&
      generation === document.generation &&
      isDocumentOf[document.kind](senderFrame.url) &&
      senderFrame.origin === LOCAL_APP_ORIGIN &&
      isOnShow(document) &&
      PAGES.get(right) === document.kind &&
      this.#isAlone(document)
    );
  }

  /** A second frame of our origin could speak with the first one's voice. */
  #isAlone({ frame, kind, generation }: TrustedDocument): boolean {
    return frame.framesInSubtree.every(
      (other) =>
        other === frame ||
        other.origin !== LOCAL_APP_ORIGIN ||
        (kind === "main" && this.#options.trustedPreviewChild(other, generation)),
    );
  }
}

const isOnShow = ({ contents, frame, documentUrl }: TrustedDocument): boolean =>
  contents.mainFrame === frame &&
  frame.url === contents.getURL() &&
  localDocumentKey(frame.url) === localDocumentKey(documentUrl);
