import type { Session } from "electron";
import type { DesktopConfig } from "../../startup/desktop-config";
import { createDesktopAuth } from "../browser-sign-in/desktop-auth";
import { createFencedWrites } from "../partition/fenced-writes";
import { persistentChannel } from "../partition/partition-channel";
import { openStaging } from "../partition/staging-partition";
import { createLocalSession } from "./session";

/** What was handed out to the page ends with the member. */
export interface SignedInMember {
  epoch(): string;
  /** The same, after asking the service. */
  verifyEpoch(): Promise<string>;
  /** Another text whenever the ticket or the member has changed: consent and permits end with it. */
  authLifetime(): string;
}

export interface SignedInMemberOptions {
  readonly config: DesktopConfig;
  /** The partition of the window, whose ticket signs every request. */
  readonly partition: Session;
  readonly openBrowser: (url: string) => Promise<unknown>;
  readonly isRecording: () => boolean;
}

/** Who is signed in, and the two ways to sign in. Needs no page, so that everything about pages can rely on it. */
export const createSignedInMember = ({
  config: { appOrigin, apiUrl },
  partition,
  openBrowser,
  isRecording,
}: SignedInMemberOptions) => {
  const apiOrigin = new URL(apiUrl).origin;
  const persistent = persistentChannel(partition, apiOrigin);
  const shared = {
    persistent,
    writes: createFencedWrites(persistent.holdResponses),
    openStaging: () => openStaging(apiOrigin),
  };
  const browser = createDesktopAuth({ ...shared, apiOrigin, appOrigin, openBrowser });
  const session = createLocalSession({
    ...shared,
    apiBase: apiOrigin,
    cancelBrowserSignIn: browser.cancel,
    isRecording,
  });

  return {
    session,
    browser,
    epoch: () => session.current().epoch,
    verifyEpoch: async () => (await session.refresh()).epoch,
    authLifetime: () => `${session.marker()}:${session.current().epoch}`,
  } satisfies SignedInMember & Record<string, unknown>;
};

export type MemberAuthority = ReturnType<typeof createSignedInMember>;
