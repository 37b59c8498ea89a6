import type { ReactNode } from "react";
import { Button } from "../controls/button";
import { BottomSheet } from "./bottom-sheet";

interface FilterSheetProps {
  title: string;
  subtitle?: ReactNode;
  closeLabel: string;
  clearLabel: string;
  onClear: () => void;
  /** Says how much the filters leave */
  showLabel: string;
  onClose: () => void;
  returnFocus?: HTMLElement | null;
  children: ReactNode;
}

/** All filters of a list on phones. The list behind follows every choice. */
export const FilterSheet = ({ clearLabel, onClear, showLabel, children, ...sheet }: FilterSheetProps) => (
  <BottomSheet
    tall
    {...sheet}
    footer={
      <>
        <Button type="button" size="lg" onClick={onClear}>
          {clearLabel}
        </Button>
        <Button type="button" variant="primary" size="lg" onClick={sheet.onClose}>
          {showLabel}
        </Button>
      </>
    }
  >
    <div className="flex flex-col gap-4">{children}</div>
  </BottomSheet>
);
