import { isPast } from "../../store/clock";
import { newId } from "../../store/ids";
import type { Meeting } from "../../store/records/meetings";
import type { Member } from "../../store/records/people";
import type { Share } from "../../store/records/shares";
import type { Store } from "../../store/store";
import { minutesOf } from "../meeting-state";
import { approvedVersion } from "../minutes-versions";
import { isRecorderOf } from "../rights";

const FIRST_EXPIRY_DAYS = 7;

const ALLOWED_OPTIONS = {
  meeting_sharing: true,
  sharing_meeting: true,
  sharing_live: true,
  sharing_tenant: true,
  sharing_folder: true,
  sharing_named: true,
  sharing_guest: true,
  sharing_public: true,
  sharing_minutes: true,
  sharing_transcript: true,
  sharing_audio: true,
};

/** The share of a meeting; it exists, switched off, before anybody has shared anything. */
export function shareOf(store: Store, meeting: Meeting, kind: Share["kind"]): Share {
  const known = store.shares.find((share) => share.session_id === meeting.id && share.kind === kind);
  const share =
    known ??
    store.shares.put({
      id: newId(),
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
      policy: 1,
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

export function shareStatus(store: Store, share: Share): "active" | "expired" | "inactive" {
  const meeting = store.meetings.get(share.session_id);
  const isOver = !meeting || meeting.deleted || (share.kind === "live" && meeting.status !== "recording");
  if (!share.token || isOver) return "inactive";
  return share.expires_at && isPast(share.expires_at) ? "expired" : "active";
}

export const policyFingerprint = ({ policy }: Share): string => `policy-${policy}`;

/** The id's bytes in the short form of the link; the token behind the `#` never reaches a server by itself. */
const shareUrl = ({ id, token }: Share): string =>
  `/s/${Buffer.from(id.replaceAll("-", ""), "hex").toString("base64url")}#${token}`;

export function shareState(store: Store, member: Member, meeting: Meeting, share: Share) {
  const effective_status = shareStatus(store, share);
  return {
    version: share.version,
    policy_fingerprint: policyFingerprint(share),
    settings: share.settings,
    enabled: share.token !== null,
    effective_status,
    share_url: effective_status === "active" ? shareUrl(share) : null,
    expires_at: share.expires_at,
    can_manage: isRecorderOf(store, member, meeting),
    approved_minutes: minutesOf(store, meeting).flatMap(({ id, version, approved_at }) =>
      approved_at ? [{ id, version, approved_at }] : [],
    ),
    allowed_options: ALLOWED_OPTIONS,
  };
}
