import { useTranslations } from "../../messages";
import { Button } from "../../ui";

export function RetryButton({ onRetry, size }: { onRetry: () => void; size?: "sm" }) {
  const t = useTranslations("common.sharing");
  return (
    <Button type="button" size={size ?? "lg"} className="max-sm:min-h-touch" onClick={onRetry}>
      {t("retry")}
    </Button>
  );
}
