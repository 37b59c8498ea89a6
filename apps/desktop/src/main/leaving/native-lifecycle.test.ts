import type { DesktopCloseRequest, DesktopProtection } from "@rurove/desktop-contract/lifecycle";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { fakePage } from "../../testing/fake-page";
import { LOCAL_MAIN_DOCUMENT } from "../../wire/local-documents";
import { createEventPublisher } from "../bridge/event-publisher";
import { TrustedWindowRegistry } from "../bridge/trusted-window-registry";
import { createProtection } from "../protection";
import { createNativeLifecycle, type GuardedAction, NATIVE_CLOSE_TIMEOUT_MS } from "./native-lifecycle";

const NOTHING: DesktopProtection = { reason: null, sessionId: null };
const RECORDING: DesktopProtection = { reason: "recording", sessionId: crypto.randomUUID() };

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const create = () => {
  const page = fakePage();
  const registry = new TrustedWindowRegistry({ trustedPreviewChild: () => false });
  const execute = vi.fn((_action: GuardedAction) => {});
  const member = { epoch: "first" };
  const asking = vi.fn();
  const guard = createNativeLifecycle({
    contents: page.contents,
    registry,
    events: createEventPublisher(registry),
    protection: createProtection(),
    ownerEpoch: () => member.epoch,
    execute,
    asking,
  });
  let frame = page.show(LOCAL_MAIN_DOCUMENT);
  registry.register(page.contents, "main");
  return {
    guard,
    execute,
    asking,
    member,
    load() {
      guard.forget();
      frame = page.show(LOCAL_MAIN_DOCUMENT);
      registry.register(page.contents, "main");
    },
    report: (protection: DesktopProtection) => guard.setProtection(protection, page.sender()),
    /** What the document on show was asked, oldest first. */
    questions: () => frame.sent.map(([, wire]) => (wire as { payload: DesktopCloseRequest }).payload),
    answer: (id: string | undefined, decision: "allow" | "cancel") =>
      guard.resolveClose({ id: id ?? "", decision }, page.sender()),
  };
};

test("a gesture waits for the page's word and is then carried out once", () => {
  const { guard, execute, questions, answer } = create();
  const prevent = vi.fn();
  expect(guard.intercept("close", prevent)).toBe("pending");
  expect(guard.intercept("close", prevent)).toBe("busy");
  expect(prevent).toHaveBeenCalledTimes(2);
  expect(questions()).toEqual([{ id: expect.any(String), action: "close" }]);

  const again = vi.fn();
  execute.mockImplementation((action) => {
    expect(guard.intercept(action, again)).toBe("proceed");
    expect(guard.intercept(action, prevent)).toBe("blocked");
  });
  answer(questions()[0]?.id, "allow");
  expect(execute).toHaveBeenCalledExactlyOnceWith("close");
  expect(again).not.toHaveBeenCalled();
  expect(guard.intercept("close", prevent)).toBe("pending");
});

test.each<[string, (page: ReturnType<typeof create>) => void]>([
  ["from the document that took the asked one's place", ({ load }) => load()],
  ["after the time to answer", () => vi.advanceTimersByTime(NATIVE_CLOSE_TIMEOUT_MS)],
  ["when a recording has started meanwhile", ({ report }) => report(RECORDING)],
])("an answer counts no more %s", (_, change) => {
  const page = create();
  page.guard.intercept("quit");
  const [question] = page.questions();
  change(page);
  expect(() => page.answer(question?.id, "allow")).toThrow("request_stale");
  expect(page.execute).not.toHaveBeenCalled();
  // The user is not locked in by the lost question.
  expect(page.guard.intercept("quit")).toBe("pending");
});

test("a page whose member has changed since the question is asked again, and its last word counts", () => {
  const { guard, execute, member, questions, answer } = create();
  guard.intercept("quit");
  member.epoch = "second";
  expect(() => answer(questions()[0]?.id, "allow")).toThrow("request_stale");
  expect(execute).not.toHaveBeenCalled();
  vi.runOnlyPendingTimers();
  expect(questions()).toHaveLength(2);
  answer(questions()[1]?.id, "allow");
  expect(execute).toHaveBeenCalledExactlyOnceWith("quit");

  guard.intercept("close");
  member.epoch = "third";
  expect(() => answer(questions()[2]?.id, "cancel")).toThrow("request_stale");
  vi.runOnlyPendingTimers();
  expect(questions()).toHaveLength(3);
});

test("a page that keeps the window stays", () => {
  const { guard, execute, questions, answer } = create();
  guard.intercept("reload");
  answer(questions()[0]?.id, "cancel");
  expect(execute).not.toHaveBeenCalled();
});

test("a window that is closed right after a press on reload is closed", () => {
  const { guard, execute, questions, answer } = create();
  guard.intercept("reload");
  guard.intercept("close");
  guard.intercept("reload");
  answer(questions()[0]?.id, "allow");
  expect(execute).toHaveBeenCalledExactlyOnceWith("close");
});

test("a question that came before the page could listen is put again with its first report", () => {
  const { guard, report, questions } = create();
  guard.intercept("close");
  report(NOTHING);
  const [first, second] = questions();
  expect(second).toEqual(first);
});

test("what the page reported ends with its document", () => {
  const { guard, report, load } = create();
  expect(guard.currentProtection()).toBeNull();
  report(RECORDING);
  expect(guard.currentProtection()).toEqual(RECORDING);
  load();
  expect(guard.currentProtection()).toBeNull();
});

/** The page is asked about an update; when it agrees, the updater does what is given. */
const update = (install: (page: ReturnType<typeof create>) => void) => {
  const page = create();
  const retired = vi.fn();
  page.report(NOTHING);
  page.guard.intercept("update");
  page.execute.mockImplementation(() => {
    expect(page.guard.runAuthorized(() => install(page), retired)).toBe(true);
  });
  return { ...page, retired, agree: () => page.answer(page.questions()[0]?.id, "allow") };
};

test("an update closes the window unasked, and is installed when the page is gone", () => {
  const { guard, retired, agree } = update((page) => {
    expect(page.guard.intercept("close")).toBe("proceed");
  });
  agree();
  expect(guard.updateShutdown.complete()).toBe(false);
  guard.dispose();
  expect(guard.updateShutdown.complete()).toBe(true);
  expect(guard.updateShutdown.complete()).toBe(false);
  expect(retired).not.toHaveBeenCalled();
});

test.each<[string, string, (page: ReturnType<typeof create>) => void]>([
  ["does not close the window", "native_install_refused", () => {}],
  [
    "closes it twice",
    "native_install_refused",
    ({ guard }) => {
      guard.intercept("close");
      guard.intercept("close");
    },
  ],
  [
    "meets a recording",
    "owner_protected",
    ({ guard, report }) => {
      guard.intercept("close");
      report(RECORDING);
    },
  ],
  [
    "meets another document",
    "protection_unreceived",
    ({ guard, load }) => {
      guard.intercept("close");
      load();
    },
  ],
  [
    "meets another member",
    "protection_unreceived",
    ({ guard, member }) => {
      member.epoch = "second";
      guard.intercept("close");
    },
  ],
])("an update that %s is called off, and the page hears that it stays", (_, reason, install) => {
  const { guard, retired, agree } = update(install);
  expect(agree).toThrow("operation_cancelled");
  expect(retired).toHaveBeenCalledExactlyOnceWith(reason);
  guard.dispose();
  expect(guard.updateShutdown.complete()).toBe(false);
});

test("an update runs only with the page's consent", () => {
  const { guard } = create();
  const install = vi.fn();
  expect(guard.runAuthorized(install, vi.fn())).toBe(false);
  expect(install).not.toHaveBeenCalled();
});

test("the window comes forward when its page has to ask, not when it can answer by itself", () => {
  const { guard, asking, questions, answer } = create();
  guard.intercept("close");
  answer(questions()[0]?.id, "cancel");
  vi.advanceTimersByTime(1000);
  expect(asking).not.toHaveBeenCalledWith(true);

  guard.intercept("close");
  vi.advanceTimersByTime(1000);
  expect(asking).toHaveBeenLastCalledWith(true);
  answer(questions()[1]?.id, "cancel");
  expect(asking).toHaveBeenLastCalledWith(false);
});
