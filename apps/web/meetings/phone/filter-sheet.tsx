import type { ReactNode } from "react";
import { BottomSheet, Button } from "../../ui";

interface FilterSheetProps {
  title: string;
  subtitle?: string;
  closeLabel: string;
  clearLabel: string;
  onClear: () => void;
  /** Says how much the filters leave */
  showLabel: string;
  onClose: () => void;
  returnFocus: HTMLElement | null;
  children: ReactNode;
}

/** All filters of a list at once. The list behind follows every choice. */
export function FilterSheet({
  clearLabel,
  onClear,
  showLabel,
  onClose,
  children,
  ...sheet
}: FilterSheetProps) {
  return (
    <BottomSheet
      tall
      {...sheet}
      onClose={onClose}
      footer={
        <>
          <Button type="button" size="lg" onClick={onClear}>
            {clearLabel}
          </Button>
          <Button type="button" variant="primary" size="lg" onClick={onClose}>
            {showLabel}
          </Button>
        </>
      }
    >
      <div className="flex flex-col gap-4">{children}</div>
    </BottomSheet>
  );
}
