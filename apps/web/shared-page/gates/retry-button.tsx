import { type ReactNode, useTransition } from "react";
import { useTranslations } from "../../messages";
import { Button } from "../../ui";

interface RetryButtonProps {
  /** Looks at the share again; done when it is known how it stands */
  onRetry: () => Promise<void>;
  size?: "sm";
  /** In place of the usual words */
  children?: ReactNode;
}

export function RetryButton({ onRetry, size, children }: RetryButtonProps) {
  const t = useTranslations("common.sharing");
  const [isBusy, retry] = useTransition();
  return (
    <Button
      type="button"
      size={size ?? "lg"}
      className="max-sm:min-h-touch"
      busy={isBusy}
      onClick={() => retry(onRetry)}
    >
      {children ?? t("retry")}
    </Button>
  );
}
