import type { ReactNode } from "react";
import { useIsPhone } from "../../lib/viewport";
import type { Translator } from "../../messages";
import { BottomSheet, Modal } from "../../ui";

interface SetupSettingsDialogProps {
  t: Translator<"common.live">;
  footer?: ReactNode;
  children: ReactNode;
  onClose: () => void;
}

/** What most new meetings leave as it is, for meetings that aren't recorded here. */
export function SetupSettingsDialog({ t, footer, children, onClose }: SetupSettingsDialogProps) {
  const dialog = { title: t("advancedSettings"), closeLabel: t("close"), footer, onClose };
  const fields = <div className="flex flex-col gap-6">{children}</div>;
  return useIsPhone() ? (
    <BottomSheet tall {...dialog}>
      {fields}
    </BottomSheet>
  ) : (
    <Modal size="column" {...dialog}>
      {fields}
    </Modal>
  );
}
