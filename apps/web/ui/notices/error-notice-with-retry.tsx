import type { ReactNode } from "react";
import { Button } from "../controls/button";
import { InlineNotice } from "./inline-notice";

interface ErrorNoticeWithRetryProps {
  message: ReactNode;
  retryLabel?: string;
  onRetry?: () => void;
}

export function ErrorNoticeWithRetry({ message, retryLabel, onRetry }: ErrorNoticeWithRetryProps) {
  const action = retryLabel && onRetry && (
    <Button type="button" size="sm" onClick={onRetry}>
      {retryLabel}
    </Button>
  );
  return (
    <InlineNotice tone="danger" action={action}>
      <span role="alert">{message}</span>
    </InlineNotice>
  );
}
