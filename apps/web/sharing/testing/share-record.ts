import { SHARE_OPTIONS, type ShareSettings, type ShareState } from "@rurove/api-client/resources/shares";

const ALLOWED = Object.fromEntries(
  SHARE_OPTIONS.map((option) => [option, true]),
) as ShareState["allowed_options"];

interface ShareRecordParts extends Omit<Partial<ShareState>, "settings" | "allowed_options"> {
  settings?: Partial<ShareSettings>;
  allowed_options?: Partial<ShareState["allowed_options"]>;
}

/** A meeting that is shared with the organisation, as the service tells it. */
export const shareRecord = ({ settings, allowed_options, ...parts }: ShareRecordParts = {}): ShareState => ({
  version: 1,
  policy_fingerprint: "policy",
  enabled: true,
  effective_status: "active",
  share_url: "/s/q7Xb2mWfJ0aTz9LkRcVn4A#token",
  expires_at: "2026-10-02T05:30:00Z",
  can_manage: true,
  approved_minutes: [],
  ...parts,
  settings: {
    audience: "tenant",
    recipient_user_ids: [],
    approved_minute_id: null,
    transcript: true,
    audio: false,
    expiry_days: 7,
    ...settings,
  },
  allowed_options: { ...ALLOWED, ...allowed_options },
});

export const notShared = { enabled: false, effective_status: "inactive", share_url: null } as const;
