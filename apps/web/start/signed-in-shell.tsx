import { useEffect, useLayoutEffect, useState } from "react";
import { downloads, localApi, updateReminder } from "../desktop/window-objects";
import { PageErrorBoundary } from "../frame/error-page";
import { NotFoundPage } from "../frame/not-found-page";
import { UpdateReminderPopup } from "../frame/updates/update-reminder-popup";
import { localizedPath } from "../lib/locales";
import { endSession } from "../lib/of-session";
import { navigateTo } from "../navigation/hash-router";
import { openFirstPage } from "../navigation/open-first-page";
import { useLocationSnapshot } from "../navigation/use-location";
import { setBotStreamOpener } from "../service/bridged-event-source";
import { useDesktopAuth } from "../service/desktop-auth-provider";
import { createBotStreamOpener } from "../service/local-bot-feed";
import { registerApiClient } from "../service/registry";
import { useAskingAgain } from "../service/use-asking-again";
import { OrganizationSwitchScreen } from "../sign-in/organization-switch-screen";
import type { SignedIn } from "../sign-in/session-gate";
import { ErrorBoundary } from "../ui";
import { keepOffHeads } from "../ui/notices/keep-off-heads";
import { deliverLater } from "./deliver-later";
import { DesktopIntegration } from "./desktop-integration";
import { DownloadNotice } from "./download-notice";
import { LeaveDialog } from "./leave-dialog";
import { organizationSelectionNext } from "./organization-selection-next";
import { RouterOutlet } from "./router-outlet";
import { UnderWayNotices } from "./under-way-notices";

const LOGIN_PATH = localizedPath("/login/?$");
const notFound = <NotFoundPage />;
const keepClear = (notices: HTMLElement | null) => (notices ? keepOffHeads(notices) : undefined);
const leaveTo = (path: string) => navigateTo(path, "replace");

/** Everything that exists only while a member is signed in; each session has its own. */
export function SignedInShell({ api, session }: SignedIn) {
  const { state } = useDesktopAuth();
  // While rendering: the effects of the pages below run before this component's own, and they need the client.
  registerApiClient(api, session);
  setBotStreamOpener(state.status === "signed-in" ? createBotStreamOpener(localApi, state) : null);
  useAskingAgain(session.epoch);
  useEffect(() => () => endSession(api), [api]);
  useEffect(() => deliverLater(api, session), [api, session]);
  return (
    <>
      <DesktopIntegration />
      <LeaveDialog />
      <UnderWayNotices />
      <PageErrorBoundary>
        <SignedInContent userId={session.userId} />
      </PageErrorBoundary>
    </>
  );
}

function SignedInContent({ userId }: { userId: string }) {
  const [hasBegun, setBegun] = useState(false);
  useLayoutEffect(() => {
    openFirstPage(userId);
    setBegun(true);
  }, [userId]);
  const location = useLocationSnapshot();
  const next = organizationSelectionNext(location);
  const loginLocale = LOGIN_PATH.exec(location.pathname)?.[1];

  // By the location and not by its path: whoever comes here again leaves again.
  // biome-ignore lint/correctness/useExhaustiveDependencies: every arrival counts
  useEffect(() => {
    if (loginLocale) leaveTo(`/${loginLocale}/meetings`);
  }, [location]);

  if (!hasBegun) return null;
  if (next) return <OrganizationSwitchScreen next={next} onLeave={leaveTo} />;
  if (loginLocale) return null;
  return (
    <>
      <RouterOutlet notFound={notFound} />
      {/* Over a dialog it keeps clear of the foot, where the next press is, and of the head. */}
      <div
        ref={keepClear}
        className="pointer-events-none fixed inset-x-4 bottom-above-nav z-15 mx-auto flex max-w-xl flex-col gap-2 has-data-download-notice:z-50 sm:bottom-6 over-dialog:top-[max(0.5rem,var(--notices-room))] over-dialog:bottom-auto sm:over-dialog:max-w-3xl"
      >
        <ErrorBoundary>
          <DownloadNotice facade={downloads} />
          <UpdateReminderPopup facade={updateReminder} />
        </ErrorBoundary>
      </div>
    </>
  );
}
