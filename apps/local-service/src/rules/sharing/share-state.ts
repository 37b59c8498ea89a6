import { isPast } from "../../store/clock";
import { newId } from "../../store/ids";
import type { Folder } from "../../store/records/folders";
import type { Meeting } from "../../store/records/meetings";
import type { Member } from "../../store/records/people";
import type { Share } from "../../store/records/shares";
import type { Store } from "../../store/store";
import { minutesOf } from "../meeting-state";
import { approvedVersion } from "../minutes-versions";
import { managesShares } from "../rights";
import { policyFingerprint, sharingRules } from "./sharing-rules";

const FIRST_EXPIRY_DAYS = 7;

/** The share of a meeting; it exists, switched off, before anybody has shared anything. */
export function shareOf(store: Store, meeting: Meeting, kind: Share["kind"], id = newId()): Share {
  const known = store.shares.find((share) => share.session_id === meeting.id && share.kind === kind);
  const share =
    known ??
    store.shares.put({
      id,
      session_id: meeting.id,
      kind,
      version: 0,
      token: null,
      settings: {
        audience: "tenant",
        recipient_user_ids: [],
        approved_minute_id: null,
        transcript: kind === "live",
        audio: false,
        expiry_days: FIRST_EXPIRY_DAYS,
      },
      passcode: null,
      expires_at: null,
    });
  // Until somebody has chosen, whatever was approved last is offered.
  if (share.version === 0 && kind === "meeting") {
    share.settings.approved_minute_id = approvedVersion(store, meeting.id)?.id ?? null;
  }
  return share;
}

/** Kills the link. A start that is still on its way must find another version, or it would bring it back. */
export const stopShare = (share: Share): void => {
  Object.assign(share, { token: null, expires_at: null, version: share.version + 1 });
};

/** Whoever loses a meeting takes its links along: nobody may go on reading by a right that is gone. */
export function stopSharesOf(
  store: Store,
  { user_id, org_id }: Pick<Member, "user_id" | "org_id">,
  folder?: Folder,
): void {
  for (const share of store.shares.where(({ token }) => token !== null)) {
    const meeting = store.meetings.get(share.session_id);
    const isLost =
      meeting?.created_by === user_id &&
      meeting.org_id === org_id &&
      (!folder || meeting.project_id === folder.id);
    if (isLost) stopShare(share);
  }
}

/** How a link stands. One to a running meeting has done its work when that ends. */
export function linkStatus(store: Store, share: Share): "active" | "expired" | "inactive" | "ended" {
  const meeting = store.meetings.get(share.session_id);
  if (!share.token || !meeting || meeting.deleted) return "inactive";
  if (share.expires_at && isPast(share.expires_at)) return "expired";
  return share.kind === "live" && meeting.status !== "recording" ? "ended" : "active";
}

/** The id's bytes in the short form of the link; the token behind the `#` never reaches a server by itself. */
export const shareUrl = ({ id, token }: Pick<Share, "id" | "token">): string =>
  `/s/${Buffer.from(id.replaceAll("-", ""), "hex").toString("base64url")}#${token}`;

export function shareState(store: Store, member: Member, meeting: Meeting, share: Share) {
  const status = linkStatus(store, share);
  const effective_status = status === "ended" ? "inactive" : status;
  const rules = sharingRules(store, meeting);
  const can_manage = managesShares(store, member, meeting);
  return {
    version: share.version,
    policy_fingerprint: policyFingerprint(rules),
    settings: share.settings,
    enabled: share.token !== null,
    effective_status,
    // Colleagues who see the meeting learn that it is shared, not how to get at it when they don't any more.
    share_url: effective_status === "active" && can_manage ? shareUrl(share) : null,
    expires_at: share.expires_at,
    can_manage,
    approved_minutes: minutesOf(store, meeting).flatMap(({ id, version, approved_at }) =>
      approved_at ? [{ id, version, approved_at }] : [],
    ),
    allowed_options: rules.allowed,
  };
}
