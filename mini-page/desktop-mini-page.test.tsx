import type { DesktopMiniBridge } from "@rurove/desktop-contract/bridge";
import type { DesktopMiniSnapshot } from "@rurove/desktop-contract/mini-window";
import { exampleSnapshot } from "@rurove/desktop-contract/testing/example-snapshot";
import { AppIntlProvider } from "@rurove/web/messages/index.ts";
import { commonMessagesJa } from "@rurove/web/messages/ja/common/index.ts";
import { act, render, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { DesktopMiniPage } from "./desktop-mini-page";
import { miniMessages } from "./mini-messages";

const { auth, live } = commonMessagesJa;

// The test page has no layout and lacks what belongs to one.
beforeAll(() => {
  vi.stubGlobal(
    "ResizeObserver",
    class {
      observe() {}
      disconnect() {}
    },
  );
});
beforeEach(() => localStorage.clear());

const snapshot = (changes?: Partial<DesktopMiniSnapshot>) => {
  const example = exampleSnapshot(changes);
  const finals = [{ key: "s1", speaker: "1", text: "はい。", translated: null }];
  return { ...example, transcript: { ...example.transcript, speakers: ["1"], finals } };
};

function openWindow() {
  let publish = (_: DesktopMiniSnapshot) => {};
  const answers: ((ok: boolean) => void)[] = [];
  const commands: string[] = [];
  const bridge: DesktopMiniBridge = {
    version: 1,
    onSnapshot(listener) {
      publish = listener;
      return () => {};
    },
    sendCommand({ command }) {
      commands.push(command);
      return new Promise((resolve) => {
        const error = {
          code: "invalid_state",
          message: "Desktop operation failed",
          retryable: false,
        } as const;
        answers.push((ok) => resolve(ok ? { ok, value: null } : { ok, error }));
      });
    },
  };
  render(
    <AppIntlProvider locale="ja" messages={miniMessages.ja}>
      <DesktopMiniPage locale="ja" bridge={bridge} />
    </AppIntlProvider>,
  );
  return {
    user: userEvent.setup(),
    commands,
    tell: (changes?: Partial<DesktopMiniSnapshot>) => act(() => publish(snapshot(changes))),
    answer: (ok: boolean) => act(async () => answers.shift()?.(ok)),
  };
}

const button = (name: string) => screen.getByRole("button", { name });

test("stopping asks first, and stays possible after a failure", async () => {
  const { user, commands, tell, answer } = openWindow();
  tell();
  await user.click(button(live.stop));
  expect(document.activeElement).toBe(button(live.phone.stopKeep));
  await user.keyboard("{Escape}");
  await vi.waitFor(() => expect(document.activeElement).toBe(button(live.stop)));
  expect(commands).toEqual([]);

  await user.keyboard("{Enter}");
  await user.click(button(live.phone.stopConfirm));
  await answer(false);
  // The main window goes on telling the time meanwhile.
  tell({ revision: 2 });
  expect(screen.getByText(live.desktopMini.commandFailed)).toBeTruthy();
  await user.click(button(live.phone.stopConfirm));
  expect(commands).toEqual(["stop", "stop"]);
});

test("one command at a time; the state is the recording's, not the button's", async () => {
  const { user, commands, tell, answer } = openWindow();
  tell();
  await user.dblClick(button(live.pause));
  await user.click(button(live.desktopMini.restore));
  expect(commands).toEqual(["pause"]);
  expect(screen.getByText(live.lifecycle.state.recording)).toBeTruthy();
  await answer(true);
  tell({ revision: 2, state: "paused" });
  // An older one that comes late changes nothing.
  tell({ revision: 1 });
  expect(document.activeElement).toBe(screen.getByTitle(live.desktopMini.restore));
  await user.click(button(live.resume));
  expect(commands).toEqual(["pause", "resume"]);
  expect(screen.getByRole("timer").textContent).toBe("1:00:00");
});

test("when the session has run out it gives way to the sign-in", async () => {
  const close = vi.spyOn(window, "close").mockReturnValue();
  const { user, tell } = openWindow();
  tell({ error: "signed-out" });
  screen.getByText(auth.pendingExpired);
  await user.click(button(auth.signIn));
  expect(close).toHaveBeenCalledOnce();
});

test("the end of the month's minutes is told beside whatever else there is to say", () => {
  const { tell } = openWindow();
  tell({ extraTimeUntil: "15:30", warning: { kind: "silence", remainingMinutes: 2 } });
  screen.getByText(live.desktopMini.extraTime.replace("{time}", "15:30"));
  screen.getByText(live.silenceWarn.replace("{min}", "2"));
});

test("after an automatic stop it says why, and the next meeting begins anew", () => {
  const { tell } = openWindow();
  tell({ revision: 8, state: "stopped", serviceStopped: true });
  expect(screen.getByText(live.serviceStopped)).toBeTruthy();
  tell({ revision: 9, state: "stopped", stopReason: "silence" });
  expect(screen.getByText(live.autoStoppedSilence)).toBeTruthy();
  tell({ generation: "8e0a4b63-2d2f-4a8b-9c8f-3a7a1d2e3f44" });
  expect(screen.getByText("はい。")).toBeTruthy();
});
