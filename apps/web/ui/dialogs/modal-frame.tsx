import { type ComponentProps, type ReactNode, useId } from "react";
import { BodyLayer } from "../layers/body-layer";
import { type ModalSurfaceOptions, type ModalSurfaceProps, useModalSurface } from "./use-modal-surface";
import { Veil } from "./veil";

/** What the looks of dialogs and sheets have in common */
export interface ModalBoxProps extends Omit<ComponentProps<"div">, "title"> {
  title: ReactNode;
  titleId?: string;
  closeLabel: string;
  onClose: () => void;
  closeDisabled?: boolean;
  footer?: ReactNode;
}

export interface ModalContent
  extends ModalSurfaceProps,
    Pick<ModalBoxProps, "title" | "closeLabel" | "footer"> {
  children: ReactNode;
}

interface ModalFrameProps extends Pick<ModalSurfaceOptions, "focusFirstControl" | "textAreas"> {
  modal: ModalContent;
  /** Where in the window it stands; without it below the upper edge */
  place?: "center" | "hanging" | "bottom" | "full";
  level?: ComponentProps<typeof BodyLayer>["level"];
  /** Draws the box with what it needs to be one. */
  children: (box: ModalBoxProps) => ReactNode;
}

/** Holds a box over the veiled page until it is closed. */
export function ModalFrame({ modal, place, level, children, ...focus }: ModalFrameProps) {
  const { busy, onClose, returnFocus, view, ...content } = modal;
  const titleId = useId();
  const { close, surfaceProps } = useModalSurface({ busy, onClose, returnFocus, view, ...focus });
  return (
    <BodyLayer level={level}>
      <Veil onPress={close} data-place={place} data-bottom-sheet={place === "bottom" ? "" : undefined}>
        {children({
          ...content,
          role: "dialog",
          "aria-labelledby": titleId,
          titleId,
          onClose,
          closeDisabled: busy,
          ...surfaceProps,
        })}
      </Veil>
    </BodyLayer>
  );
}
