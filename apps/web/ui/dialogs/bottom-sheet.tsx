import { type ReactNode, useId } from "react";
import { BodyLayer } from "../layers/body-layer";
import { SheetBox } from "./sheet-box";
import { type ModalSurfaceProps, useModalSurface } from "./use-modal-surface";
import { Veil } from "./veil";

interface BottomSheetProps extends ModalSurfaceProps {
  title: ReactNode;
  subtitle?: ReactNode;
  closeLabel: string;
  children: ReactNode;
  footer?: ReactNode;
  tall?: boolean;
  short?: boolean;
}

/** Rises from the bottom edge on phones and stands in the middle of wider windows. */
export function BottomSheet({
  title,
  subtitle,
  closeLabel,
  children,
  footer,
  tall = false,
  short = false,
  ...surface
}: BottomSheetProps) {
  const titleId = useId();
  const { close, surfaceProps } = useModalSurface(surface);
  return (
    <BodyLayer>
      <Veil onPress={close} data-place="bottom" data-bottom-sheet="">
        <SheetBox
          role="dialog"
          aria-labelledby={titleId}
          data-height={tall ? "tall" : short ? "short" : undefined}
          title={title}
          titleId={titleId}
          subtitle={subtitle}
          closeLabel={closeLabel}
          onClose={surface.onClose}
          closeDisabled={surface.busy}
          footer={footer}
          {...surfaceProps}
        >
          {children}
        </SheetBox>
      </Veil>
    </BodyLayer>
  );
}
