import type { ApiClient } from "@rurove/api-client/create-client";
import type { TranscriptEditRequest } from "@rurove/api-client/resources/transcript";
import { editTranscript, undoEdit } from "@rurove/local-service/rules/transcript/edit-transcript";
import { newSegment } from "@rurove/local-service/rules/transcript/new-segment";
import { segmentView, transcriptState } from "@rurove/local-service/rules/transcript/transcript-view";
import type { Transcript } from "@rurove/local-service/store/records/meetings";
import { registerApiClient } from "../../../service/registry";
import { exampleSegments } from "../../testing/example-segments";
import type { TranscriptContent } from "../is-carried-out";

/** What becomes of a request: it may be carried out, and be answered. */
type Lever = (carryOut: () => unknown) => Promise<unknown>;

const offline = () => Promise.reject(new TypeError("offline"));
export const lostBefore: Lever = offline;
export const lostAfter: Lever = async (carryOut) => {
  carryOut();
  return offline();
};
export const refused =
  (status: number, details?: object): Lever =>
  () =>
    Promise.reject(Object.assign(new Error("refused"), { status, code: "refused", details }));

/** One meeting's transcript with the local service's own rules, without the service around it. */
export type TranscriptService = ReturnType<typeof createTranscriptService>;

export function createTranscriptService(...lines: string[]) {
  const transcript: Transcript = {
    segments: exampleSegments(...lines).map((segment, seq) => newSegment({ ...segment, seq })),
    speakers: [],
    speaker_overrides: {},
    edits: [],
  };
  const answer = <Result extends ReturnType<typeof editTranscript>>(result: Result) =>
    structuredClone({
      ...result,
      segments: result.segments.map(segmentView),
      state: transcriptState(transcript),
    });
  const service = {
    sent: [] as TranscriptEditRequest[],
    /** Each happens to one request that changes something. */
    next: [] as Lever[],
    canRead: true,
    content: (): TranscriptContent =>
      structuredClone({
        transcript: transcript.segments.map(segmentView),
        state: transcriptState(transcript),
      }),
    texts: () => transcript.segments.map(({ text_ja }) => text_ja),
    /** As somebody else does it */
    edit: (change: TranscriptEditRequest) => editTranscript(transcript, change),
  };
  const client = {
    async get() {
      if (!service.canRead) return offline();
      const { transcript: segments, state } = service.content();
      return { transcript: segments, transcript_state: state };
    },
    async post(path: string, body: TranscriptEditRequest & { revision: string }) {
      const carryOut = () => {
        if (path.endsWith("/undo")) return answer(undoEdit(transcript, body.revision));
        service.sent.push(body);
        return answer(editTranscript(transcript, body));
      };
      return (service.next.shift() ?? (async () => carryOut()))(carryOut);
    },
  } as unknown as ApiClient;
  registerApiClient(client);
  return Object.assign(service, { client });
}
