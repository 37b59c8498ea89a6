import type { AnnouncedBody, FilePiece } from "@rurove/desktop-contract/local-api";
import type { FileBytes } from "./request-body";
import { LocalTransportError } from "./transport";

/** The files that a request has announced and that follow it. */
export const expectFiles = (body: AnnouncedBody | null, signal: AbortSignal) => {
  const parts = body?.kind === "form" ? body.parts : [];
  const files = parts.flatMap((part) =>
    "size" in part ? [{ missing: part.size, pieces: [] as Uint8Array[] }] : [],
  );
  let settleIfComplete = () => {};
  const arrived = new Promise<readonly FileBytes[]>((resolve, reject) => {
    settleIfComplete = () => {
      if (files.every(({ missing }) => missing === 0)) resolve(files.map(({ pieces }) => pieces));
    };
    signal.addEventListener("abort", () => reject(new LocalTransportError("operation_cancelled")), {
      once: true,
    });
  });
  settleIfComplete();

  return {
    arrived,
    /** False for what was never announced. */
    accept({ file: index, bytes }: FilePiece): boolean {
      const file = files[index];
      if (!file || bytes.byteLength > file.missing) return false;
      file.pieces.push(bytes);
      file.missing -= bytes.byteLength;
      settleIfComplete();
      return true;
    },
  };
};
