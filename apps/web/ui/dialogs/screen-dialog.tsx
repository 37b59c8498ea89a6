import { useIsPhone } from "../../lib/viewport";
import { DialogBox } from "./dialog-box";
import { type ModalContent, ModalFrame } from "./modal-frame";
import { useBackToLeave } from "./use-back-to-leave";

interface ScreenDialogProps extends ModalContent {
  /** Closing only leads one view back */
  leadsBack?: boolean;
}

/** A place of its own over the page. On phones it is the whole screen, and Back closes it too. */
export function ScreenDialog({ leadsBack, ...modal }: ScreenDialogProps) {
  useBackToLeave(useIsPhone(), modal.busy ?? false, modal.onClose);
  return (
    <ModalFrame modal={modal} place="full" level={40} focusFirstControl>
      {(box) => <DialogBox {...box} leadsBack={leadsBack} data-size="screen" />}
    </ModalFrame>
  );
}
