import {
  type AnnouncedRequest,
  isLocalApiRequest,
  type LocalApiRequest,
  type LocalApiResult,
} from "@rurove/desktop-contract/local-api";
import { CALLS, MESSAGES } from "../wire/channels";
import type { ShellChannels } from "./shell-channels";

const PIECE_BYTES = 1024 * 1024;

/** The request as the shell hears of it, and the files that it waits for. */
export const announceRequest = (
  request: LocalApiRequest,
): { readonly announced: AnnouncedRequest; readonly files: readonly Blob[] } => {
  const { body } = request;
  if (body?.kind !== "form") return { announced: { ...request, body }, files: [] };
  const files: Blob[] = [];
  const parts = body.parts.map((part) => {
    if ("value" in part) return part;
    const { file, ...head } = part;
    files.push(file);
    return { ...head, size: file.size };
  });
  return { announced: { ...request, body: { ...body, parts } }, files };
};

/**
 * Hands a request to the shell. Files are read here, one piece after the other and each when the last has arrived: a
 * long one neither fills the page's memory nor holds it up.
 */
export const sendRequest = async (
  { ask, tell }: ShellChannels,
  request: LocalApiRequest,
): Promise<LocalApiResult> => {
  if (!isLocalApiRequest(request)) return CALLS.request.failed("invalid_argument");
  const { id } = request;
  const { announced, files } = announceRequest(request);
  const answer = ask(CALLS.request, announced);
  const cancel = () => tell(MESSAGES.cancelRequest, id);
  try {
    for (const [index, file] of files.entries())
      for (let at = 0; at < file.size; at += PIECE_BYTES) {
        const bytes = new Uint8Array(await file.slice(at, at + PIECE_BYTES).arrayBuffer());
        if ((await ask(CALLS.sendFile, { id, file: index, bytes })).ok) continue;
        // Either the request is over and its answer says why, or it must not wait for the rest.
        cancel();
        return answer;
      }
  } catch {
    cancel();
    return { ok: false, code: "file_unreadable" };
  }
  return answer;
};
