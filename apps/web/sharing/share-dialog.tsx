import type { ShareKind } from "@rurove/api-client/resources/shares";
import { useTranslations } from "../messages";
import { NotHereYetDialog } from "../ui/display/not-here-yet";

export interface SharedMeeting {
  sessionId: string;
  /** A meeting that still runs is shared apart from what is there afterwards. */
  kind: ShareKind;
}

interface ShareDialogProps extends SharedMeeting {
  onClose: () => void;
}

/** Holds the place of the question who else may see a meeting, for every page that asks it. */
export function ShareDialog({ onClose }: ShareDialogProps) {
  const t = useTranslations("common.sharing");
  return <NotHereYetDialog title={t("share")} onClose={onClose} />;
}
