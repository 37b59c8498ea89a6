import { now } from "../../store/clock";
import { newId } from "../../store/ids";
import type { Folder } from "../../store/records/folders";
import type { Member } from "../../store/records/people";
import type { Store } from "../../store/store";

const PERSONAL_FOLDER = { ja: "自分の会議", en: "Personal meetings", vi: "Cuộc họp cá nhân" };

/** The member's personal folder, made when it is missing. */
export function personalFolder(store: Store, member: Member): Folder {
  const { user_id, org_id } = member;
  const own = store.folders.find(
    (folder) => folder.kind === "personal" && folder.org_id === org_id && folder.owner_id === user_id,
  );
  const name = PERSONAL_FOLDER[store.organisations.get(org_id)?.locale ?? "en"];
  return own ?? store.folders.put(newFolder(member, { name, kind: "personal" }));
}

export const newFolder = (
  owner: Pick<Member, "user_id" | "org_id">,
  folder: Pick<Folder, "name"> & Partial<Folder>,
): Folder => ({
  id: newId(),
  org_id: owner.org_id,
  kind: "shared",
  color: null,
  default_context: null,
  default_template: null,
  owner_id: owner.user_id,
  member_ids: [owner.user_id],
  has_held_meetings: false,
  created_by: owner.user_id,
  created_at: now(),
  ...folder,
});
