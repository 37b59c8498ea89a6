import type { ReactNode } from "react";
import { type ModalContent, ModalFrame } from "./modal-frame";
import { SheetBox } from "./sheet-box";

interface BottomSheetProps extends ModalContent {
  subtitle?: ReactNode;
  tall?: boolean;
  short?: boolean;
}

/** Rises from the bottom edge on phones and stands in the middle of wider windows. */
export const BottomSheet = ({ subtitle, tall = false, short = false, ...modal }: BottomSheetProps) => (
  <ModalFrame modal={modal} place="bottom">
    {(box) => (
      <SheetBox {...box} subtitle={subtitle} data-height={tall ? "tall" : short ? "short" : undefined} />
    )}
  </ModalFrame>
);
