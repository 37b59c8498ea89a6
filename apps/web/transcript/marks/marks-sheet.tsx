import { useTranslations } from "../../messages";
import { BottomSheet } from "../../ui";
import { MarksList, type MarksListProps } from "./marks-list";

interface MarksSheetProps extends Omit<MarksListProps, "phone"> {
  onClose: () => void;
  returnFocus?: HTMLElement | null;
}

/** What was marked, on phones. */
export function MarksSheet({ onClose, returnFocus, onJump, ...list }: MarksSheetProps) {
  const t = useTranslations("common.transcriptMarks");
  return (
    <BottomSheet
      short
      title={t("list")}
      subtitle={t("private")}
      closeLabel={t("close")}
      onClose={onClose}
      returnFocus={returnFocus}
    >
      <MarksList
        {...list}
        phone
        onJump={(mark) => {
          onClose();
          onJump(mark);
        }}
      />
    </BottomSheet>
  );
}
