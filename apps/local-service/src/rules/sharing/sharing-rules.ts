import { SHARE_OPTIONS, type ShareKind, type ShareSettings } from "@rurove/api-client/resources/shares";
import { found } from "../../server/refusal";
import type { SharingRules } from "../../store/records/people";
import type { Store } from "../../store/store";

/** The rules of an organisation that has set none: everything may be shared, with everybody. */
export const openRules = (): SharingRules => ({
  version: 1,
  allowed: Object.fromEntries(SHARE_OPTIONS.map((option) => [option, true])) as SharingRules["allowed"],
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
