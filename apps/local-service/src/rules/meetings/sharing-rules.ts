import type { ShareKind, ShareSettings } from "@rurove/api-client/resources/shares";
import { found } from "../../server/refusal";
import type { SharingRules } from "../../store/records/people";
import type { Store } from "../../store/store";

/** The rules of an organisation that has set none: everything may be shared, with everybody. */
export const openRules = (): SharingRules => ({
  version: 1,
  allowed: {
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
  },
});

export const sharingRules = (store: Store, { org_id }: { org_id: string }): SharingRules =>
  found(store.organisations.get(org_id)).sharing;

export const policyFingerprint = ({ version }: SharingRules): string => `policy-${version}`;

export const isAllowed = (
  { allowed }: SharingRules,
  kind: ShareKind,
  { audience, approved_minute_id, transcript, audio }: ShareSettings,
): boolean =>
  allowed.meeting_sharing &&
  allowed[`sharing_${kind}`] &&
  allowed[`sharing_${audience}`] &&
  (allowed.sharing_minutes || approved_minute_id === null) &&
  (allowed.sharing_transcript || !transcript) &&
  (allowed.sharing_audio || !audio);
