import type { ApiClient } from "@rurove/api-client/create-client";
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
import { useIsHere } from "../../lib/use-is-here";
import { useTranslations } from "../../messages";
import { changeOf } from "../../saving/change-texts";
import { sendChange } from "../../saving/send-change";
import { changed } from "../../service/changed";
import { changeErrorCode, refusalOf } from "../../service/refusal";
import { useAnswer } from "../../service/use-answer";
import { folderChanged } from "../page/use-folder";

const NOBODY: readonly ProjectCandidate[] = [];

export type FolderMembersChange = ReturnType<typeof useFolderMembers>;

/** Who may be added to the folder, and its changes, one at a time. */
export function useFolderMembers({ id, name, my_role, members }: ProjectDetail) {
  const t = useTranslations("common.projects");
  const isHere = useIsHere();
  const candidates = useAnswer(my_role === "owner" ? listProjectCandidates : null, id);
  const [isBusy, setBusy] = useState(false);
  const [failure, setFailure] = useState<string | null>(null);

  /** False when it came to nothing. */
  const change = async (
    failed: "addFailed" | "removeFailed",
    person: string,
    send: (client: ApiClient) => Promise<unknown>,
    isDone: (folder: ProjectDetail) => boolean,
    next: (members: readonly ProjectMember[]) => ProjectMember[],
  ): Promise<boolean> => {
    if (isBusy) return false;
    setBusy(true);
    try {
      await sendChange(
        {
          of: `members of ${id}`,
          texts: changeOf(`${name} · ${person}`),
          send,
          ifLost: async (client) => (isDone(await getProject(client, id)) ? true : null),
          onDone() {
            folderChanged(id, (folder) => ({ members: next(folder.members) }));
            changed(listProjectCandidates, id);
          },
        },
        isHere,
      );
      setFailure(null);
      return true;
    } catch (error) {
      setFailure(t(failed, { code: changeErrorCode(error) }));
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
    /** Why the last change came to nothing. Who isn't the owner any more reads that instead. */
    failure: my_role === "owner" ? failure : null,
    candidatesFailure: candidates.isError
      ? t("candidatesFailed", { code: refusalOf(candidates.error).code })
      : null,
    forgetFailure: () => setFailure(null),
    add: (person: ProjectCandidate) =>
      change(
        "addFailed",
        person.display_name,
        (client) => addProjectMember(client, id, person.user_id),
        (folder) => isMember(person.user_id, folder.members),
        (now) => (isMember(person.user_id, now) ? [...now] : [...now, { ...person, is_owner: false }]),
      ),
    remove: ({ user_id, display_name }: ProjectMember) =>
      change(
        "removeFailed",
        display_name,
        (client) => removeProjectMember(client, id, user_id),
        (folder) => !isMember(user_id, folder.members),
        (now) => now.filter((member) => member.user_id !== user_id),
      ),
  };
}
