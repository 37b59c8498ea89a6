import { randomUUID } from "node:crypto";
import { stat } from "node:fs/promises";
import { basename, extname } from "node:path";
import {
  type DownloadAction,
  type DownloadActionResult,
  isDownloadName,
} from "@rurove/desktop-contract/downloads";
import type { WebContents } from "electron";
import { EVENTS } from "../../wire/channels";
import { pageDocument } from "../bridge/page-document";
import type { Sender, TrustedWindowRegistry } from "../bridge/trusted-window-registry";
import type { SignedInMember } from "../service/member/signed-in-member";
import type { DownloadOutcome } from "./install-downloads";

const MAX_SAVED = 4;

interface SavedFile {
  readonly path: string;
  readonly extension: string;
  /** Document and member that it was saved for; nobody else hears of it. */
  readonly generation: number;
  readonly epoch: string;
}

export interface DownloadNoticeOptions {
  readonly contents: WebContents;
  readonly registry: TrustedWindowRegistry;
  readonly member: Pick<SignedInMember, "epoch">;
  /** Answers an error text, empty when the file has been opened. */
  readonly open: (path: string) => Promise<string>;
  readonly reveal: (path: string) => void;
}

const isFile = (path: string): Promise<boolean> =>
  stat(path).then(
    (found) => found.isFile(),
    () => false,
  );

const extensionOf = (path: string): string => extname(path).slice(1).toLowerCase();

/** Tells the page what became of its downloads, and shows the user the files that were saved. */
export const createDownloadNotices = (options: DownloadNoticeOptions) => {
  const { contents, registry, open, reveal } = options;
  const { epoch } = options.member;
  const saved = new Map<string, SavedFile>();

  const remember = (id: string, file: SavedFile) => {
    saved.set(id, file);
    const [oldest = ""] = saved.keys();
    if (saved.size > MAX_SAVED) saved.delete(oldest);
  };

  return {
    /** Also while a preview that opens silences the page: nobody would ever hear of the file. */
    settled(outcome: DownloadOutcome): void {
      const generation = registry.generationOf(contents.id);
      if (generation === undefined || contents.isDestroyed()) return;
      const page = pageDocument(registry, { sender: contents, senderFrame: contents.mainFrame });
      if (outcome.state === "failed") {
        const { reason, name } = outcome;
        page.send(EVENTS.downloadSettled, { kind: "failed", reason, name });
        return;
      }
      const id = randomUUID();
      const { path, extension } = outcome;
      const name = basename(path);
      if (!isDownloadName(name)) return;
      remember(id, { path, extension, generation, epoch: epoch() });
      page.send(EVENTS.downloadSettled, { kind: "saved", id, name });
    },

    async act({ id, action }: DownloadAction, event: Sender): Promise<DownloadActionResult> {
      const file = saved.get(id);
      const isStillTheirs = (): boolean =>
        file !== undefined &&
        file.epoch === epoch() &&
        registry.trusts(event, "downloadNotice", file.generation);
      const forget = (result: DownloadActionResult) => {
        saved.delete(id);
        return result;
      };

      if (!file || !isStillTheirs()) return forget("expired");
      const exists = await isFile(file.path);
      if (!isStillTheirs()) return forget("expired");
      if (!exists) return forget("missing");
      // Under another extension another program would open it.
      if (action === "open" && extensionOf(file.path) === file.extension) {
        const error = await open(file.path).catch(String);
        if (error === "") return "done";
        if (!isStillTheirs()) return forget("expired");
      }
      reveal(file.path);
      return "done";
    },

    dispose: () => saved.clear(),
  };
};
