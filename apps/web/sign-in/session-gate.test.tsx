import type {
  LocalApi,
  LocalAuthResult,
  LocalSessionState,
  SignedInState,
} from "@rurove/desktop-contract/local-api";
import { act, render, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { type ReactNode, useState } from "react";
import { beforeEach, expect, it, vi } from "vitest";
import { clearActiveRecording, markActiveRecording } from "../lib/active-recording";
import type { AppLocale } from "../lib/locales";
import { AppIntlProvider } from "../messages";
import { createLeaveGuard } from "../navigation/leaving/leave-guard";
import { DesktopAuthProvider, useDesktopAuth } from "../service/desktop-auth-provider";
import { OrganizationSwitchScreen } from "./organization-switch-screen";
import { SessionGate } from "./session-gate";
import { signInCopyFor } from "./sign-in-copy";

const copy = signInCopyFor("en");
const base = { apiBase: "https://service.example" };
const signedOut: LocalSessionState = { ...base, status: "signed-out", epoch: "b.1" };
const signedIn = (epoch: string, displayName = "A"): SignedInState => ({
  ...base,
  epoch,
  displayName,
  status: "signed-in",
  userId: "u",
  orgId: "o",
  role: "member",
  email: "",
  orgName: null,
  isRedadoAdmin: false,
  organizations: [],
});

let sessions = 0;
/** What belongs to a session is found by its client. */
const clients = new Set<object>();
beforeEach(() => {
  sessions = 0;
  clients.clear();
});

function Inside() {
  const [number] = useState(() => ++sessions);
  const { hasExpired } = useDesktopAuth();
  return (
    <>
      <p>session {number}</p>
      {hasExpired && <p>expired</p>}
    </>
  );
}

function SignOut() {
  const { logout } = useDesktopAuth();
  return (
    <button type="button" onClick={logout}>
      leave
    </button>
  );
}

function openGate(overrides: Partial<LocalApi> = {}, inside: ReactNode = <Inside />) {
  let publish: (state: LocalSessionState) => void = () => {};
  const localApi = {
    getSession: async () => ({ ok: true, value: signedOut }),
    onSessionChanged: (listener: typeof publish) => {
      publish = listener;
      return () => {};
    },
    ...overrides,
  } as LocalApi;
  const page = (locale: AppLocale) => (
    <DesktopAuthProvider facade={localApi} bridge={null} locale={locale}>
      <AppIntlProvider locale="en">
        <SessionGate>
          {({ api }) => {
            clients.add(api);
            return inside;
          }}
        </SessionGate>
      </AppIntlProvider>
    </DesktopAuthProvider>
  );
  const { rerender } = render(page("en"));
  return Object.assign((state: LocalSessionState) => act(async () => publish(state)), {
    speak: (locale: AppLocale) => rerender(page(locale)),
  });
}

it("builds everything anew for a new session, and nothing for news about the same one", async () => {
  const publish = openGate();
  await publish(signedIn("b.2"));
  await publish(signedIn("b.2", "B"));
  screen.getByText("session 1");
  expect(clients.size).toBe(1);
  await publish(signedIn("b.3"));
  screen.getByText("session 2");
});

it("keeps a page that records for its member to sign in again, and for nobody else", async () => {
  const guard = createLeaveGuard();
  guard.protect("recording", () => {});
  markActiveRecording("m");
  const publish = openGate();
  await publish(signedIn("b.2"));
  await publish({ ...signedOut, epoch: "b.3" });
  screen.getByText("session 1");
  screen.getByText("expired");
  await userEvent.click(screen.getByRole("button", { name: copy.auth("signIn") }));
  screen.getByLabelText(copy.auth("password"));
  await publish(signedIn("b.4"));
  screen.getByText("session 1");
  expect(clients.size).toBe(1);
  expect(screen.queryByText("expired")).toBeNull();
  expect(screen.queryByLabelText(copy.auth("password"))).toBeNull();

  await publish({ ...signedOut, epoch: "b.5" });
  await publish({ ...signedIn("b.6"), userId: "v" });
  screen.getByText("session 2");
  expect(clients.size).toBe(2);
  await act(async () => {
    clearActiveRecording();
    guard.dispose();
  });
});

it("drops an answer that is older than the shell's own news", async () => {
  let answer: (result: { ok: true; value: LocalSessionState }) => void = () => {};
  const publish = openGate({
    getSession: () =>
      new Promise((resolve) => {
        answer = resolve;
      }),
  });
  await publish(signedIn("b.2"));
  await act(async () => answer({ ok: true, value: signedOut }));
  screen.getByText("session 1");
});

it.each<[string, (retry: HTMLElement) => unknown]>([
  ["the member wants it", (retry) => userEvent.click(retry)],
  ["the network is back", () => window.dispatchEvent(new Event("online"))],
])("tries once more to reach the service when %s", async (_, comeBack) => {
  const refresh = vi.fn(async () => ({ ok: true as const, value: signedIn("b.2") }));
  openGate({ getSession: async () => ({ ok: false, code: "transport_unavailable" }), refresh });
  const retry = await screen.findByRole("button", { name: copy.desktop("retry") });
  // The page has begun to listen.
  await act(async () => {});
  await comeBack(retry);
  await screen.findByText("session 1");
});

it("says in every language why a password is refused, keeps what was typed, and asks for nothing without one", async () => {
  const login = vi.fn<LocalApi["login"]>(async () => ({
    ok: false,
    code: "invalid_credentials",
    status: 401,
  }));
  const { speak } = openGate({ login });
  const submit = await screen.findByRole("button", { name: copy.auth("signIn") });
  await userEvent.click(submit);
  expect(screen.getByRole("alert").textContent).toContain(copy.desktop("missingFields"));
  expect(login).not.toHaveBeenCalled();

  await userEvent.type(screen.getByLabelText(copy.auth("email")), " a@b.example ");
  await userEvent.type(screen.getByLabelText(copy.auth("password")), "wrong");
  await userEvent.click(submit);
  expect((await screen.findByRole("alert")).textContent).toContain(copy.desktop("invalidCredentials"));
  expect(login).toHaveBeenCalledExactlyOnceWith("a@b.example", "wrong");
  expect(screen.getByLabelText<HTMLInputElement>(copy.auth("password")).value).toBe("wrong");

  speak("ja");
  expect(screen.getByRole("alert").textContent).toContain(signInCopyFor("ja").desktop("invalidCredentials"));
});

it("goes on after a switch of organization, although the new session is there before the answer", async () => {
  const switched = { ...signedIn("b.3"), orgId: "p" };
  let answer: (result: LocalAuthResult) => void = () => {};
  const selectOrg = () =>
    new Promise<LocalAuthResult>((resolve) => {
      answer = resolve;
    });
  const onLeave = vi.fn();
  const publish = openGate({ selectOrg }, <OrganizationSwitchScreen next="/en/items" onLeave={onLeave} />);
  await publish({ ...signedIn("b.2"), organizations: [{ orgId: "p", name: "Larkfield", role: "member" }] });
  await userEvent.click(screen.getByRole("button", { name: "Larkfield" }));
  await publish(switched);
  await act(async () => answer({ ok: true, state: switched }));
  expect(onLeave).toHaveBeenCalledExactlyOnceWith("/en/items");
});

it("says why the form is back when the session has ended by itself, and not after signing out", async () => {
  const logout = async () => ({ ok: true as const, state: signedOut });
  const publish = openGate({ logout }, <SignOut />);
  await publish(signedIn("b.2"));
  await publish(signedOut);
  screen.getByText(copy.auth("pendingExpired"));
  await publish(signedIn("b.3"));
  await userEvent.click(screen.getByText("leave"));
  await screen.findByLabelText(copy.auth("email"));
  expect(screen.queryByText(copy.auth("pendingExpired"))).toBeNull();
});
