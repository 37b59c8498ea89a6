import { useState } from "react";
import { useReturn } from "../lib/use-return";
import { useDesktopAuth } from "../service/desktop-auth-provider";
import { Button } from "../ui";
import { ScreenTitle } from "./screen-title";
import { useSignInCopy } from "./sign-in-copy";

/** While nobody knows whether the member is signed in. */
export function SessionCheckScreen({ problem }: { problem: "unreachable" | null }) {
  const { refresh } = useDesktopAuth();
  const { desktop } = useSignInCopy();
  const [isRetrying, setRetrying] = useState(false);

  async function retry() {
    setRetrying(true);
    await refresh();
    setRetrying(false);
  }
  useReturn(() => {
    if (problem && !isRetrying) void retry();
  });

  if (problem === null) {
    return (
      <p role="status" aria-busy="true" className="py-2 text-center text-ink-600">
        {desktop("checking")}
      </p>
    );
  }

  return (
    <div role="alert">
      <ScreenTitle lead={desktop("unreachableBody")}>{desktop("unreachableTitle")}</ScreenTitle>
      <Button
        variant="primary"
        size="lg"
        className="mt-5 min-h-control w-full"
        disabled={isRetrying}
        aria-busy={isRetrying}
        onClick={retry}
      >
        {desktop("retry")}
      </Button>
    </div>
  );
}
