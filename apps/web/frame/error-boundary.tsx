import { Component, type ReactNode, useEffect } from "react";
import { useTranslations } from "../messages";
import { subscribeAppLocation } from "../navigation/hash-router";
import { ErrorNoticeWithRetry } from "../ui";
import { ErrorPage } from "./error-page";

interface Props {
  /** A page that fails has the error page in its place, a part of the frame one line. */
  part: "page" | "frame";
  children: ReactNode;
}

interface State {
  error: Error | null;
}

/**
 * Keeps what cannot be drawn from taking the rest of the window with it: a recording on the page, or whoever answers
 * when the member wants to close.
 */
export class ErrorBoundary extends Component<Props, State> {
  static getDerivedStateFromError = (error: Error): State => ({ error });
  override state: State = { error: null };
  readonly #retry = () => this.setState({ error: null });

  override render() {
    const { error } = this.state;
    if (!error) return this.props.children;
    return <Failure part={this.props.part} error={error} onRetry={this.#retry} />;
  }
}

function Failure({ part, error, onRetry }: { part: Props["part"]; error: Error; onRetry: () => void }) {
  const t = useTranslations("common.pageStatus");
  // Another page may be fine.
  useEffect(() => subscribeAppLocation(onRetry), [onRetry]);
  if (part === "page") return <ErrorPage error={error} reset={onRetry} />;
  return <ErrorNoticeWithRetry message={t("errorTitle")} retryLabel={t("retry")} onRetry={onRetry} />;
}
