import { useId } from "react";
import { DialogBox } from "./dialog-box";
import { type ModalContent, ModalFrame } from "./modal-frame";

interface AlertDialogProps extends ModalContent {
  /** Keeps its title in place while what stands below changes */
  hanging?: boolean;
}

/** A question that has to be answered before anything else goes on. */
export function AlertDialog({ hanging = false, ...modal }: AlertDialogProps) {
  const bodyId = useId();
  return (
    <ModalFrame modal={modal} place={hanging ? "hanging" : "center"}>
      {(box) => (
        <DialogBox {...box} role="alertdialog" aria-describedby={bodyId} bodyId={bodyId} data-size="small" />
      )}
    </ModalFrame>
  );
}
