import { expect, test, vi } from "vitest";
import { fakePage } from "../../testing/fake-page";
import { localEntryUrl } from "../../wire/local-documents";
import { ABORTED, createLocalStatus, LOAD_FAILED } from "./local-status";

const STATUS = "file:///opt/rurove/local/status-ja.html";
const ENTRY = localEntryUrl("en");

const create = () => {
  const page = fakePage();
  const revoke = vi.fn();
  const status = createLocalStatus({
    contents: page.contents,
    statusUrl: () => STATUS,
    entryUrl: () => ENTRY,
    revoke,
  });
  const retry = (): boolean => {
    const mayRetry = status.mayRetry(page.sender());
    if (mayRetry) status.retry();
    return mayRetry;
  };
  /** A load that ends with its document on show. */
  const arrive = (url: string) => {
    status.started(url, true, false);
    page.show(url);
    status.finished();
    status.stopped();
  };
  return { page, revoke, status, retry, arrive };
};

test("a failed page gives way to the status page, whose button works once", () => {
  const { page, revoke, status, retry, arrive } = create();
  expect(retry()).toBe(false);
  expect(status.failed(LOAD_FAILED, ENTRY, true)).toBe(true);
  expect(revoke).toHaveBeenCalledOnce();
  expect(retry()).toBe(false);
  arrive(STATUS);
  expect(retry()).toBe(true);
  expect(retry()).toBe(false);
  expect(page.loads).toEqual([STATUS, ENTRY]);
  arrive(ENTRY);
  expect(page.loads).toHaveLength(2);
});

test("a retry that leads nowhere ends on a fresh status page", () => {
  const { page, status, retry, arrive } = create();
  status.failed(LOAD_FAILED, ENTRY, true);
  arrive(STATUS);
  retry();
  status.started(ENTRY, true, false);
  status.stopped();
  expect(page.loads).toEqual([STATUS, ENTRY, STATUS]);
  arrive(STATUS);
  expect(retry()).toBe(true);
});

test("a status page whose process ends comes back, and its button works", () => {
  const { page, status, retry, arrive } = create();
  status.failed(LOAD_FAILED, ENTRY, true);
  arrive(STATUS);
  expect(status.failed(LOAD_FAILED, STATUS, true)).toBe(true);
  arrive(STATUS);
  expect(retry()).toBe(true);
  expect(page.loads).toEqual([STATUS, STATUS, ENTRY]);
});

test("cancelled loads, sub-frames and the status page's own failure show nothing", () => {
  const { page, status } = create();
  expect(status.failed(ABORTED, ENTRY, true)).toBe(false);
  expect(status.failed(LOAD_FAILED, ENTRY, false)).toBe(false);
  expect(status.failed(LOAD_FAILED, STATUS, true)).toBe(false);
  page.destroy();
  expect(status.failed(LOAD_FAILED, ENTRY, true)).toBe(false);
  expect(page.loads).toEqual([]);
});
