import type { ReactNode } from "react";
import { useReturn } from "../lib/use-return";
import { useTranslations } from "../messages";
import { NotFoundSignal } from "../navigation/signals";
import { isRequestFailure, mayPass, refusalOf } from "../service/refusal";
import { Button, ErrorBoundary } from "../ui";
import { BackToMeetings } from "./back-to-meetings";
import { NotFoundPage } from "./not-found-page";
import { StatusCard } from "./status-card";

interface Props {
  /** `digest` is a code for whoever helps. */
  error: Error & { digest?: string };
  reset: () => void;
}

export function ErrorPage({ error, reset }: Props) {
  const t = useTranslations("common.pageStatus");
  // What broke in the page itself would break again.
  useReturn(() => {
    if (isRequestFailure(error) && mayPass(refusalOf(error))) reset();
  });
  return (
    <StatusCard
      role="alert"
      title={t("errorTitle")}
      className="min-h-dvh in-[main]:min-h-full"
      actions={
        <>
          <Button type="button" variant="primary" size="lg" onClick={reset}>
            {t("retry")}
          </Button>
          <BackToMeetings />
        </>
      }
    >
      <p>{t("errorBody")}</p>
      {error.digest && <p className="mt-1 text-xs">{t("errorCode", { code: error.digest })}</p>}
    </StatusCard>
  );
}

/** Shows the error page in the place of a page that cannot be drawn. */
export function PageErrorBoundary({ children }: { children: ReactNode }) {
  return (
    <ErrorBoundary
      failure={(error, retry) =>
        error instanceof NotFoundSignal ? <NotFoundPage /> : <ErrorPage error={error} reset={retry} />
      }
    >
      {children}
    </ErrorBoundary>
  );
}
