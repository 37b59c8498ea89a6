import { Component, type ReactNode, useEffect } from "react";
import { ErrorPage } from "../frame/error-page";
import { subscribeAppLocation } from "../navigation/hash-router";

interface State {
  error: Error | null;
}

/**
 * Shows the error page in place of what cannot be drawn. Left alone, such an error would empty the whole window, and
 * with it would go whoever answers when the member wants to close that.
 */
export class ErrorBoundary extends Component<{ children: ReactNode }, State> {
  static getDerivedStateFromError = (error: Error): State => ({ error });
  override state: State = { error: null };
  readonly #retry = () => this.setState({ error: null });

  override render() {
    const { error } = this.state;
    return error ? <Failure error={error} onRetry={this.#retry} /> : this.props.children;
  }
}

function Failure({ error, onRetry }: { error: Error; onRetry: () => void }) {
  // Another page may be fine.
  useEffect(() => subscribeAppLocation(onRetry), [onRetry]);
  return <ErrorPage error={error} reset={onRetry} />;
}
