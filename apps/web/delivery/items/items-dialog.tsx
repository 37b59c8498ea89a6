import type { ReactNode } from "react";
import { EyeIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { Button } from "../../ui";
import { DeliveryDialog } from "../controls/delivery-dialog";
import type { SendModalProps } from "../send-modal-props";

interface PreviewButtonProps {
  /** Whose words it speaks */
  texts: "csvModal" | "copyModal";
  isShown: boolean;
  canShow: boolean;
  onShow: (isShown: boolean) => void;
}

interface ItemsDialogProps extends SendModalProps {
  title: string;
  busy?: boolean;
  /** Minutes without items leave nothing to press. */
  hasItems: boolean;
  /** What a press will do, or that nothing is picked */
  outlook: string;
  outcome: ReactNode;
  /** Where what will leave can be read first, in the place of the list */
  preview?: PreviewButtonProps;
  /** The main button */
  action: ReactNode;
  children: ReactNode;
}

/** Items are picked, perhaps looked at once more, and leave together. */
export function ItemsDialog({ hasItems, outlook, preview, action, ...dialog }: ItemsDialogProps) {
  return (
    <DeliveryDialog
      {...dialog}
      outlook={hasItems && outlook}
      actions={
        hasItems && (
          <>
            {preview && <PreviewButton {...preview} />}
            {action}
          </>
        )
      }
    />
  );
}

function PreviewButton({ texts, isShown, canShow, onShow }: PreviewButtonProps) {
  const t = useTranslations(`connectors.sendTo.${texts}`);
  return (
    <Button type="button" size="lg" disabled={!isShown && !canShow} onClick={() => onShow(!isShown)}>
      {!isShown && <EyeIcon className="max-sm:hidden" />}
      {t(isShown ? "previewBack" : "preview")}
    </Button>
  );
}
