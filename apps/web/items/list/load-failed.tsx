import { useTranslations } from "../../messages";
import { refusalOf } from "../../service/refusal";
import { Notice, NoticeAction } from "../../ui";

interface LoadFailedProps {
  error: unknown;
  isBusy: boolean;
  onRetry: () => void;
}

/** Stands in place of a list that could not be read. Its filters stay in use. */
export function LoadFailed({ error, isBusy, onRetry }: LoadFailedProps) {
  const t = useTranslations("common.items");
  return (
    <Notice
      tone="danger"
      layout="row"
      announce="alert"
      actions={
        <NoticeAction busy={isBusy} onClick={onRetry}>
          {t("retry")}
        </NoticeAction>
      }
    >
      {t("loadError", { code: refusalOf(error).code })}
    </Notice>
  );
}
