import { createSourceReader, type NewSource } from "./read-sources";

/** Runs beside the page, so that a busy page delays sound but never loses any. */

interface WorkerScope {
  postMessage(message: unknown, transfer: Transferable[]): void;
  onmessage: ((event: MessageEvent<NewSource>) => void) | null;
}

const scope = globalThis as unknown as WorkerScope;
const reader = createSourceReader((report) =>
  scope.postMessage(report, report.kind === "pcm" ? [report.pcm.buffer] : []),
);
scope.onmessage = ({ data }) => reader.add(data);
