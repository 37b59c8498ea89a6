import type { ReactNode } from "react";
import { CheckIcon, FolderIcon, PencilIcon, StarToggleIcon, TrashIcon } from "../icons";
import type { Translator } from "../messages";
import {
  type ChangeableMeeting,
  canDeleteSession,
  canManageSession,
  canSelectMeeting,
} from "./facts/meeting-rules";

/** In the order in which they are offered */
const ACTION_IDS = ["favorite", "rename", "move", "select", "delete"] as const;
type MeetingActionId = (typeof ACTION_IDS)[number];

/** Something that can be done to one or many meetings. Menus, sheets and bars show it each in their way. */
export interface MeetingAction {
  id: MeetingActionId;
  label: string;
  icon: ReactNode;
  allowed: boolean;
  /** Why it is not allowed, for where it keeps its place */
  reason?: string;
  run: () => void;
}

/** What the place can do; other actions are not offered there. */
type Handlers = Partial<Record<MeetingActionId, () => void>>;

const IS_ALLOWED: Record<MeetingActionId, (row: ChangeableMeeting) => boolean> = {
  favorite: () => true,
  rename: canManageSession,
  move: canManageSession,
  select: canSelectMeeting,
  delete: canDeleteSession,
};

export function actionsOfMeeting(
  row: ChangeableMeeting,
  t: Translator<"common.sessions">,
  handlers: Handlers,
): MeetingAction[] {
  const looks: Record<MeetingActionId, Pick<MeetingAction, "label" | "icon">> = {
    favorite: {
      label: t(row.is_favorite ? "unfavorite" : "favorite"),
      icon: <StarToggleIcon size={20} filled={row.is_favorite} />,
    },
    rename: { label: t("rename"), icon: <PencilIcon size={20} /> },
    move: { label: t("moveToFolder"), icon: <FolderIcon size={20} /> },
    select: { label: t("phone.selectMultiple"), icon: <CheckIcon size={20} /> },
    delete: { label: t("delete"), icon: <TrashIcon size={20} /> },
  };
  return ACTION_IDS.flatMap((id) => {
    const run = handlers[id];
    return run ? { id, ...looks[id], allowed: IS_ALLOWED[id](row), run } : [];
  });
}

/** What can be done to all chosen meetings at once. */
export function actionsOfSelection(
  chosen: readonly ChangeableMeeting[],
  t: Translator<"common.sessions">,
  run: (id: "move" | "delete") => void,
): MeetingAction[] {
  const count = chosen.length;
  return (["move", "delete"] as const).map((id) => {
    const isBlocked = !chosen.every(IS_ALLOWED[id]);
    return {
      id,
      label: t(`${id}Selected`, { count }),
      icon: id === "move" ? <FolderIcon size={20} /> : <TrashIcon size={20} />,
      allowed: count > 0 && !isBlocked,
      reason: isBlocked ? t(`${id}SelectionBlocked`) : undefined,
      run: () => run(id),
    };
  });
}
