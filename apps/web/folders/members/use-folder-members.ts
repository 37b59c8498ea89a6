import {
  addProjectMember,
  getProject,
  listProjectCandidates,
  type ProjectCandidate,
  type ProjectDetail,
  type ProjectMember,
  removeProjectMember,
} from "@rurove/api-client/resources/projects";
import { useState } from "react";
import { useTranslations } from "../../messages";
import { carryOut } from "../../saving/carry-out";
import { changed } from "../../service/changed";
import { changeErrorCode, refusalOf } from "../../service/refusal";
import { getApiClient } from "../../service/registry";
import { useAnswer } from "../../service/use-answer";
import { folderChanged, folderUnsure } from "../page/use-folder";

const NOBODY: readonly ProjectCandidate[] = [];

export type FolderMembersChange = ReturnType<typeof useFolderMembers>;

/** Who may be added to the folder, and its changes, one at a time. */
export function useFolderMembers({ id, my_role, members }: ProjectDetail) {
  const t = useTranslations("common.projects");
  const client = getApiClient();
  const candidates = useAnswer(my_role === "owner" ? listProjectCandidates : null, id);
  const [isBusy, setBusy] = useState(false);
  const [failure, setFailure] = useState<string | null>(null);

  /** False when it came to nothing. */
  const change = async (
    failed: "addFailed" | "removeFailed",
    send: () => Promise<unknown>,
    isDone: (folder: ProjectDetail) => boolean,
    next: (members: readonly ProjectMember[]) => ProjectMember[],
  ): Promise<boolean> => {
    if (isBusy) return false;
    setBusy(true);
    try {
      const outcome = await carryOut({ send, read: () => getProject(client, id), isDone });
      if (outcome.kind === "outdated") throw outcome.error;
      folderChanged(id, (folder) => ({ members: next(folder.members) }));
      changed(listProjectCandidates, id);
      setFailure(null);
      return true;
    } catch (error) {
      setFailure(t(failed, { code: changeErrorCode(error) }));
      folderUnsure(id);
      return false;
    } finally {
      setBusy(false);
    }
  };
  const isMember = (userId: string, among: readonly ProjectMember[] = members) =>
    among.some(({ user_id }) => user_id === userId);

  return {
    candidates: (candidates.data?.candidates ?? NOBODY).filter(({ user_id }) => !isMember(user_id)),
    isBusy,
    /** Why the last change came to nothing */
    failure,
    candidatesFailure: candidates.isError
      ? t("candidatesFailed", { code: refusalOf(candidates.error).code })
      : null,
    forgetFailure: () => setFailure(null),
    add: (person: ProjectCandidate) =>
      change(
        "addFailed",
        () => addProjectMember(client, id, person.user_id),
        (folder) => isMember(person.user_id, folder.members),
        (now) => (isMember(person.user_id, now) ? [...now] : [...now, { ...person, is_owner: false }]),
      ),
    remove: ({ user_id }: ProjectMember) =>
      change(
        "removeFailed",
        () => removeProjectMember(client, id, user_id),
        (folder) => !isMember(user_id, folder.members),
        (now) => now.filter((member) => member.user_id !== user_id),
      ),
  };
}
