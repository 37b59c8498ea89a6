import type { FilePiece, LocalApiRequest } from "@rurove/desktop-contract/local-api";
import type { IpcRenderer } from "electron";
import { expect, test, vi } from "vitest";
import { CALLS, MESSAGES } from "../wire/channels";
import { sendRequest } from "./send-request";
import { createShellChannels } from "./shell-channels";

vi.mock("electron", () => ({}));

const MIB = 1024 * 1024;
const ID = "request-1";
const ANSWER = { ok: true, value: { status: 200, headers: [], body: null } };
const CANCELLED = { ok: false, code: "operation_cancelled" };

const upload = (...files: Blob[]): LocalApiRequest => ({
  version: 1,
  id: ID,
  epoch: "boot.1",
  method: "POST",
  path: "/api/v1/orgs/feedback",
  headers: {},
  body: { kind: "form", parts: files.map((file) => ({ name: "file", filename: "a", type: "", file })) },
});

/** Answers a request once it has as many pieces as it wants, or once it is cancelled. */
const shellThatWants = (wanted: number) => {
  const pieces: FilePiece[] = [];
  const settle = { answer(_result: object) {} };
  const ipc = {
    invoke(channel: string, input: FilePiece) {
      if (channel === CALLS.request.channel)
        return new Promise<object>((resolve) => {
          settle.answer = resolve;
        });
      if (pieces.length === wanted) return Promise.resolve({ ok: false, code: "invalid_argument" });
      pieces.push(input);
      if (pieces.length === wanted) settle.answer(ANSWER);
      return Promise.resolve({ ok: true, value: null });
    },
    send: (channel: string, id: string) =>
      channel === MESSAGES.cancelRequest.channel && id === ID && settle.answer(CANCELLED),
  };
  return { pieces, shell: createShellChannels(() => () => {}, ipc as unknown as IpcRenderer) };
};

test("files follow their request in pieces, each in its place", async () => {
  const { shell, pieces } = shellThatWants(3);
  const long = new Uint8Array(MIB + 1).fill(1, MIB);
  expect(await sendRequest(shell, upload(new Blob([long]), new Blob(["b"])))).toEqual(ANSWER);
  expect(pieces.map(({ file, bytes }) => [file, bytes.length, bytes.at(-1)])).toEqual([
    [0, MIB, 0],
    [0, 1, 1],
    [1, 1, 98],
  ]);
});

test("a request that the shell wants no more of says why", async () => {
  const { shell } = shellThatWants(1);
  expect(await sendRequest(shell, upload(new Blob(["a"]), new Blob(["b"])))).toEqual(ANSWER);
  // A piece was lost on the way: nobody may wait for it for ever.
  expect(await sendRequest(shellThatWants(0).shell, upload(new Blob(["a"])))).toEqual(CANCELLED);
});

test("a file that can't be read any more is named, and the shell stops waiting for it", async () => {
  const { shell } = shellThatWants(1);
  const tell = vi.spyOn(shell, "tell");
  const gone = new Blob(["a"]);
  gone.slice = () => Object.assign(new Blob(), { arrayBuffer: () => Promise.reject(new Error("gone")) });
  expect(await sendRequest(shell, upload(gone))).toEqual({ ok: false, code: "file_unreadable" });
  expect(tell).toHaveBeenCalledExactlyOnceWith(MESSAGES.cancelRequest, ID);
});
