import { Component, type ReactNode, useContext, useEffect, useState } from "react";
import { useTranslations } from "../../messages";
import { subscribeAppLocation } from "../../navigation/hash-router";
import { RouteContext } from "../../navigation/route-context";
import { ErrorNoticeWithRetry } from "./error-notice-with-retry";

interface Props {
  /** Stands in the place of what failed; by itself one line with a way to try again */
  failure?: (error: Error, retry: () => void) => ReactNode;
  children: ReactNode;
}

interface State {
  error: Error | null;
}

/**
 * Keeps what cannot be drawn from taking the rest of the window with it: a recording on the page, minutes that somebody
 * corrects beside it, or whoever answers when the member wants to close.
 */
export class ErrorBoundary extends Component<Props, State> {
  static getDerivedStateFromError = (error: Error): State => ({ error });
  override state: State = { error: null };
  readonly #retry = () => this.setState({ error: null });

  override render() {
    const { error } = this.state;
    const { children, failure } = this.props;
    if (!error) return children;
    return (
      <Failure onRetry={this.#retry}>
        {failure?.(error, this.#retry) ?? <Line onRetry={this.#retry} />}
      </Failure>
    );
  }
}

function Failure({ onRetry, children }: { onRetry: () => void; children: ReactNode }) {
  // Another page may be fine. Until it is there, the old one may fail once more.
  useEffect(() => subscribeAppLocation(onRetry), [onRetry]);
  const page = useContext(RouteContext);
  const [failed] = useState(page);
  useEffect(() => {
    if (page !== failed) onRetry();
  }, [page, failed, onRetry]);
  return children;
}

function Line({ onRetry }: { onRetry: () => void }) {
  const t = useTranslations("common.pageStatus");
  return <ErrorNoticeWithRetry message={t("errorTitle")} retryLabel={t("retry")} onRetry={onRetry} />;
}
