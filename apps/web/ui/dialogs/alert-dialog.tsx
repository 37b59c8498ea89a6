import { type ReactNode, useId } from "react";
import { BodyLayer } from "../layers/body-layer";
import { DialogBox } from "./dialog-box";
import { type ModalSurfaceProps, useModalSurface } from "./use-modal-surface";
import { Veil } from "./veil";

interface AlertDialogProps extends ModalSurfaceProps {
  title: ReactNode;
  children: ReactNode;
  footer: ReactNode;
  closeLabel: string;
  /** Keeps its title in place while what stands below changes */
  hanging?: boolean;
}

/** A question that has to be answered before anything else goes on. */
export function AlertDialog({
  title,
  children,
  footer,
  closeLabel,
  hanging = false,
  ...surface
}: AlertDialogProps) {
  const titleId = useId();
  const bodyId = useId();
  const { close, surfaceProps } = useModalSurface(surface);
  return (
    <BodyLayer>
      <Veil onPress={close} data-place={hanging ? undefined : "center"}>
        <DialogBox
          role="alertdialog"
          aria-labelledby={titleId}
          aria-describedby={bodyId}
          data-size="small"
          title={title}
          titleId={titleId}
          bodyId={bodyId}
          closeLabel={closeLabel}
          onClose={surface.onClose}
          closeDisabled={surface.busy}
          footer={footer}
          {...surfaceProps}
        >
          {children}
        </DialogBox>
      </Veil>
    </BodyLayer>
  );
}
