import { markAdminWelcomeSeen } from "@rurove/api-client/resources/auth";
import { useState } from "react";
import { openHelpInBrowser } from "../../desktop/open-in-browser";
import { localeOfPath } from "../../lib/locales";
import { ofMember } from "../../lib/of-session";
import { startGuidePath } from "../../lib/paths";
import { usePageFrame } from "../../navigation/route-context";
import { useAppPathname } from "../../navigation/use-location";
import { changeOf } from "../../saving/change-texts";
import { sendChange } from "../../saving/send-change";
import { loadAccountProfile, profileChangedTo } from "../../service/account-profile";
import { useAnswer } from "../../service/use-answer";
import { usePageCovered } from "../../ui";
import { OrgAdminWelcomeDialog } from "./org-admin-welcome-dialog";

/** Nobody is greeted twice, even if the service never heard of it. */
const welcome = ofMember(() => ({ isOver: false }));

/** Greets a new administrator once, on a page where nothing is interrupted. */
export function OrgAdminWelcome() {
  const pathname = useAppPathname();
  const isEligible = usePageFrame().isOverview === true;
  const { data: profile } = useAnswer(isEligible ? loadAccountProfile : null);
  const [isReady, setReady] = useState(false);
  const isDue = profile?.admin_welcome_due === true && !welcome().isOver;
  const isCovered = usePageCovered();
  if (isDue && !isCovered && !isReady) setReady(true);

  if (!isDue || !isReady) return null;

  function close(): void {
    welcome().isOver = true;
    setReady(false);
    requestAnimationFrame(focusMainContent);
  }

  const markSeen = () =>
    void sendChange(
      {
        of: "welcome",
        texts: changeOf(profile.org_name ?? ""),
        send: markAdminWelcomeSeen,
        ifLost: "again",
        onDone: profileChangedTo,
      },
      // Otherwise it is shown once more.
      () => true,
    ).catch(() => {});

  async function openGuide(): Promise<void> {
    close();
    if (await openHelpInBrowser(startGuidePath(localeOfPath(pathname), "contract"))) markSeen();
  }

  return (
    <OrgAdminWelcomeDialog
      orgName={profile.org_name ?? ""}
      onGuide={openGuide}
      onLater={() => {
        close();
        markSeen();
      }}
    />
  );
}

/** The dialog opened by itself, so nothing had the focus that could have it back. */
function focusMainContent(): void {
  if (document.activeElement !== document.body) return;
  document.querySelector<HTMLElement>("main :is(a[href], button:enabled)")?.focus({ preventScroll: true });
}
