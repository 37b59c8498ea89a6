import { execFileSync } from "node:child_process";
import { randomUUID } from "node:crypto";
import { once } from "node:events";
import { join } from "node:path";
import type { Page } from "playwright-core";
import { expect, onTestFinished, test } from "vitest";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { NAVIGATION_CHECK_EVENT } from "../apps/web/navigation/leaving/confirm-leaving";
import type { Application } from "../workbench/application/desk";
import { signIn } from "../workbench/application/sign-in";
import { useDesk } from "./use-application";

const desk = useDesk();

const { live } = commonMessagesJa;

/** A member's own application, signed in; the one of a failed test before it is no hindrance. */
const openMeetings = async (args: string[] = []): Promise<Application> => {
  const opened = await desk.open({ args, profile: join(desk.folder, randomUUID()) });
  onTestFinished(() => void opened.process.kill("SIGKILL"));
  await signIn(opened.page);
  return opened;
};

/** Keys as they reach the window that is in front. */
const press = (key: string) => desk.xdotool("key", key);

/** From now on every document of the page has unsaved work, right from its start. */
const leaveWorkUnsaved = async (page: Page) => {
  const guard = (check: string) => {
    // The status page has no work.
    if (location.protocol === "file:") return;
    let permitted = false;
    window.addEventListener(check, (event) => {
      const permit = () => {
        permitted = true;
      };
      if (!permitted) Object.assign((event as CustomEvent).detail, { reason: "unsaved", permit });
    });
    window.addEventListener("beforeunload", (event) => {
      if (!permitted) event.preventDefault();
    });
  };
  await page.addInitScript(guard, NAVIGATION_CHECK_EVENT);
  await page.evaluate(guard, NAVIGATION_CHECK_EVENT);
};

/** Not by a locator: after a reload that was refused, those would wait for it for ever. */
const isAsking = (page: Page) => page.evaluate(`document.querySelector("[role=alertdialog]") !== null`);

/** Does something that must make the page ask its user. */
const expectQuestion = async (page: Page, act: () => unknown) => {
  await act();
  await expect.poll(() => isAsking(page)).toBe(true);
};
const stay = (page: Page) => {
  // On a busy machine a close reaches the window after the answer to the one before it, and asks once more.
  const answer = async () => {
    if (!(await isAsking(page))) return false;
    await press("Escape");
    return true;
  };
  // One Escape too many would answer the next question before anybody has seen it.
  return expect.poll(answer, { interval: 500 }).toBe(false);
};
/** The question begins on its safe answer. */
const discard = async () => {
  await press("Tab");
  await press("Return");
};

const run = (page: Page, script: string) => page.evaluate(`void setTimeout(() => { ${script} })`);

test("nobody gets past unsaved work: not by the window, the keyboard, the page or the system", async () => {
  const { page, process } = await openMeetings();
  await leaveWorkUnsaved(page);
  const gestures = [
    () => press("alt+F4"),
    () => press("ctrl+w"),
    () => press("F5"),
    () => press("ctrl+shift+r"),
    () => run(page, "location.reload()"),
    () => process.kill("SIGTERM"),
  ];
  for (const gesture of gestures) {
    await expectQuestion(page, gesture);
    // Over the question the window must be as safe as before it.
    await press("alt+F4");
    await stay(page);
  }
  const exit = once(process, "exit");
  await expectQuestion(page, () => press("alt+F4"));
  await discard();
  expect(await exit).toEqual([0, null]);
});

test("the close button asks right after each kind of navigation", async () => {
  const { page, process } = await openMeetings();
  await leaveWorkUnsaved(page);
  const reload = async (start: () => unknown) => {
    await expectQuestion(page, start);
    const loaded = page.waitForEvent("load");
    await discard();
    await loaded;
  };
  const navigations = [
    () => reload(() => press("F5")),
    () => reload(() => run(page, "location.reload()")),
    () => run(page, `location.hash = "#/ja/items"`),
    () => run(page, `location.href = "https://example.com/"`),
  ];
  for (const navigate of navigations) {
    await navigate();
    await expectQuestion(page, () => press("alt+F4"));
    await stay(page);
  }
  expect(process.exitCode).toBeNull();
});

test.each([
  [
    "has crashed",
    async (page: Page) => {
      const crashed = page.waitForEvent("crash");
      const devtools = await page.context().newCDPSession(page);
      void devtools.send("Page.crash").catch(() => {});
      await crashed;
    },
  ],
  [
    "has written itself another address",
    (page: Page) => page.evaluate(`history.pushState(null, "", "/index.html?x=1")`),
  ],
])("a window whose page %s can be closed", async (_, lose) => {
  const { page, quit } = await openMeetings();
  await leaveWorkUnsaved(page);
  await lose(page);
  expect(await quit()).toBe(0);
});

test("a link that was pressed with the wheel doesn't keep the window from closing", async () => {
  const { page, process } = await openMeetings();
  await page.getByRole("table").getByRole("link").first().click({ button: "middle" });
  const exit = once(process, "exit");
  await press("alt+F4");
  expect(await exit).toEqual([0, null]);
});

const shownWindows = async (): Promise<string[]> => {
  const found = await desk.xdotool("search", "--onlyvisible", "--class", "RUROVE").catch(() => "");
  return found.split("\n").filter(Boolean);
};
const visibleWindows = async (): Promise<number> => (await shownWindows()).length;

/** For each window whether it stays above all others. */
const coversOthers = async (): Promise<boolean[]> =>
  (await shownWindows()).map((id) =>
    execFileSync("xprop", ["-display", desk.display, "-id", id, "_NET_WM_STATE"]).includes("ABOVE"),
  );

test("the small window stands in for the main one, and somebody always has a window", async () => {
  const { page, pages, process } = await openMeetings();
  const meeting = { sessionId: randomUUID(), generation: randomUUID() };
  const show = async () => {
    await page.evaluate(`ruroveDesktop.showMini(${JSON.stringify(meeting)})`);
    await expect.poll(() => pages().length).toBe(2);
    const mini = pages().find((each) => each !== page) as Page;
    await mini.getByText(live.desktopMini.waiting).waitFor();
    await expect.poll(visibleWindows).toBe(1);
    return mini;
  };
  const update = (revision: number, state: string, stopReason: string | null) =>
    page.evaluate(
      `ruroveDesktop.updateMini(${JSON.stringify({
        ...{ ...meeting, revision, state, stopReason, elapsedSeconds: 3 },
        ...{ warning: null, unheardSources: [], extraTimeUntil: null, error: null },
        transcript: {
          speakers: [],
          finals: [{ key: "1", speaker: "1", text: "それでは始めます。", translated: null }],
          ...{ interim: [], translationDrafts: [], translating: false },
          ...{ contentMode: "bilingual", cardMode: "sentence", presentationEpoch: 0 },
        },
      })})`,
    );

  const mini = await show();
  await update(1, "recording", null);
  await mini.getByText("それでは始めます。").waitFor();
  await mini.getByRole("button", { name: live.desktopMini.restore }).click();
  await expect.poll(visibleWindows).toBe(2);
  const close = mini.getByRole("button", { name: live.pipClose });
  // The window may be gone before the press has ended.
  void close.click().catch(() => {});
  await expect.poll(visibleWindows).toBe(1);
  await expect.poll(() => mini.isClosed()).toBe(true);

  await show();
  await update(1, "stopped", "user");
  await expect.poll(() => pages().length).toBe(1);
  await expect.poll(visibleWindows).toBe(1);

  // Whoever quits from behind the small window is asked by the main one.
  await show();
  await leaveWorkUnsaved(page);
  await expectQuestion(page, () => process.kill("SIGTERM"));
  await expect.poll(visibleWindows).toBe(2);
  await expect.poll(coversOthers).toEqual([false, false]);
  await stay(page);
  await expect.poll(coversOthers).toContain(true);
});

test("Ctrl makes the window larger and smaller, within bounds and for good; the small window keeps its size", async () => {
  const profile = join(desk.folder, randomUUID());
  const first = await desk.open({ profile });
  onTestFinished(() => void first.process.kill("SIGKILL"));
  await signIn(first.page);
  const zoomOf = (page: Page) => page.evaluate(() => Math.round(devicePixelRatio * 100) / 100);
  const expectZoom = (page: Page, zoom: number) => expect.poll(() => zoomOf(page)).toBe(zoom);
  await press("ctrl+plus");
  await expectZoom(first.page, 1.1);
  await press("ctrl+0");
  await expectZoom(first.page, 1);
  for (let step = 0; step < 4; step += 1) await press("ctrl+minus");
  await expectZoom(first.page, 0.75);
  await desk.xdotool("mousemove", "600", "400", "keydown", "ctrl", "click", "4", "keyup", "ctrl");
  await expectZoom(first.page, 0.8);

  const meeting = { sessionId: randomUUID(), generation: randomUUID() };
  await first.page.evaluate(`ruroveDesktop.showMini(${JSON.stringify(meeting)})`);
  await expect.poll(() => first.pages().length).toBe(2);
  const mini = first.pages().find((each) => each !== first.page) as Page;
  await expectZoom(mini, 1);
  // The window may be gone before the press has ended.
  const close = mini.getByRole("button", { name: live.pipClose });
  void close.click().catch(() => {});
  await expectZoom(first.page, 0.8);
  await first.quit();

  const second = await desk.open({ profile });
  await expectZoom(second.page, 0.8);
  await second.quit();
});

test("a minimised window comes forward when its page has to ask", async () => {
  const { page, process } = await openMeetings();
  await leaveWorkUnsaved(page);
  const [id = ""] = await shownWindows();
  await desk.xdotool("windowminimize", "--sync", id);
  expect(await visibleWindows()).toBe(0);
  await expectQuestion(page, () => process.kill("SIGTERM"));
  await expect.poll(visibleWindows).toBe(1);
});

test("the page chooses among microphones by name, and gets nothing else", async () => {
  const { page, quit } = await openMeetings(["--use-fake-device-for-media-stream"]);
  const attempt = (script: string) =>
    page.evaluate(`${script}.then(() => "granted", (error) => error.name ?? error.code)`);
  const names = await page.evaluate(
    "navigator.mediaDevices.enumerateDevices().then((devices) => devices.map(({ label }) => label))",
  );
  expect(names).toContain("Fake Default Audio Input");
  expect(await attempt("navigator.mediaDevices.getUserMedia({ audio: true })")).toBe("granted");
  expect(await attempt("navigator.mediaDevices.getUserMedia({ video: true })")).toBe("NotAllowedError");
  expect(await attempt("new Promise((...ends) => navigator.geolocation.getCurrentPosition(...ends))")).toBe(
    1,
  );
  await quit();
});
