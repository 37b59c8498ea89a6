import type { AnnouncedBody, LocalApiResponse } from "@rurove/desktop-contract/local-api";
import { beforeEach, expect, test, vi } from "vitest";
import type { PageDocument } from "../bridge/page-document";
import type { ValidatedLocalRequest } from "../service/requests/validate-request";
import { localArtifactHook } from "./artifacts";

const ID = "0d000000-0000-4000-8000-000000000001";
const FILE = `/api/v1/minutes/${ID}/versions/2/document/${ID}/file?fmt=`;
const CSV = `/api/v1/minutes/${ID}/external-actions/csv`;
const GRANT = `/api/v1/audio-recordings/${ID}/download-grant`;
const WORD = "application/vnd.openxmlformats-officedocument.wordprocessingml.document";

const arrived = vi.fn((_bytes: number) => {});
const download = vi.fn((_url: string) => true);
const beginArtifact = vi.fn((_format: string) => arrived);
const beginRecording = vi.fn((): typeof download | null => download);
const hook = localArtifactHook({ beginArtifact, beginRecording });
beforeEach(() => vi.clearAllMocks());

const begin = (method: string, path: string, json?: object) => {
  const body: AnnouncedBody | null = json ? { kind: "json", text: JSON.stringify(json) } : null;
  const request = { id: "request-1", epoch: "boot.1", method, path, headers: {}, body };
  return hook.begin?.(request as ValidatedLocalRequest, {} as PageDocument);
};
const answer = (type: string, disposition: string, body = "x", status = 200): LocalApiResponse => ({
  status,
  headers: [
    ["content-type", type],
    ["content-disposition", disposition],
  ],
  body: new TextEncoder().encode(body),
});

const export1 = { version: 1, provider: "jira", rows: [{}] };
test.each([
  ["docx", "GET", `${FILE}docx`, undefined],
  ["preview", "GET", `${FILE}preview`, undefined],
  ["csv", "POST", CSV, { ...export1, binding_id: "b" }],
  [null, "GET", `${FILE}copy`, undefined],
  [null, "GET", `${FILE}docx&x=1`, undefined],
  [null, "POST", CSV, { ...export1, provider: "slack" }],
  [null, "POST", CSV, { ...export1, rows: [] }],
  [null, "POST", CSV, { ...export1, other: 1 }],
])("sees %s in %s %s %o", (format, method, path, json) => {
  expect(begin(method, path, json) === null).toBe(format === null);
  expect(beginArtifact.mock.calls).toEqual(format === null ? [] : [[format]]);
});

test.each([
  [true, WORD, 'attachment; filename="minutes-v2.docx"'],
  [
    true,
    `${WORD}; charset=UTF-8`,
    `Attachment; filename="m.docx"; filename*=UTF-8''%E8%AD%B0%E4%BA%8B%E9%8C%B2.docx`,
  ],
  [false, "text/markdown", 'attachment; filename="m.docx"'],
  [false, `${WORD}; charset=iso-8859-1`, 'attachment; filename="m.docx"'],
  [false, WORD, 'inline; filename="m.docx"'],
  [false, WORD, 'attachment; filename="m.pdf"'],
  [false, WORD, 'attachment; filename="a b.docx"'],
  [false, WORD, 'attachment; filename="a..docx"'],
  [false, WORD, `attachment; filename="m.docx"; filename*=UTF-8''%e8%ad%b0.docx`],
  [false, WORD, `attachment; filename="m.docx"; filename*=UTF-8''..%2Fm.docx`],
])("counts %s: a Word file as %s, %s", (counts, type, disposition) => {
  const response = answer(type, disposition, "four");
  expect(begin("GET", `${FILE}docx`)?.complete(response)).toBe(response);
  expect(arrived.mock.calls).toEqual(counts ? [[4]] : []);
});

test("a redirected or refused file counts for nothing", () => {
  const part = begin("GET", `${FILE}md`);
  part?.redirected?.();
  part?.complete(answer("text/markdown", 'attachment; filename="m.md"'));
  begin("GET", `${FILE}md`)?.complete(answer("text/markdown", 'attachment; filename="m.md"', "x", 500));
  expect(arrived).not.toHaveBeenCalled();
});

const grant = {
  url: "https://recordings.s3.ap-northeast-1.amazonaws.com/key?signature=x",
  filename: "recording.ogg",
  expires_at: "2027-01-01T00:00:00Z",
  size: 5,
};
const granted = (change: object = {}) =>
  answer("application/json", "", JSON.stringify({ ...grant, ...change }));

test.each([GRANT, `${GRANT}?x=1`])("the shell downloads a recording and keeps its address: %s", (path) => {
  const seen = begin("POST", path)?.complete(granted());
  expect(JSON.parse(new TextDecoder().decode(seen?.body ?? undefined))).toEqual({ ...grant, url: "" });
  expect(download.mock.calls).toEqual([[grant.url]]);
});

test.each([
  { url: "https://example.com/key" },
  { url: "http://recordings.s3.amazonaws.com/key" },
  { filename: "recording.exe" },
  { filename: "../recording.ogg" },
  { expires_at: "soon" },
])("a recording with %o reaches neither disk nor page", (change) => {
  expect(() => begin("POST", GRANT)?.complete(granted(change))).toThrow("unsafe_target");
  expect(download).not.toHaveBeenCalled();
});

test("a recording that the user did not ask for is not even requested; a refusal reaches the page", () => {
  const refusal = answer("application/json", "", "{}", 404);
  expect(begin("POST", GRANT)?.complete(refusal)).toBe(refusal);
  beginRecording.mockReturnValueOnce(null);
  expect(() => begin("POST", GRANT)).toThrow("unsafe_target");
});
