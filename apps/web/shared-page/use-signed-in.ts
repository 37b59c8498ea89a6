import { getAccountProfile } from "@rurove/api-client/resources/auth";
import { useEffect, useState } from "react";
import { getApiClient } from "../service/registry";

/** Whether the viewer is also a member, who may have signed in or out in another window meanwhile. */
export function useSignedIn(): boolean {
  const [isSignedIn, setSignedIn] = useState(false);
  useEffect(() => {
    let latest = 0;
    const ask = async () => {
      latest += 1;
      const own = latest;
      const answer = await Promise.resolve()
        .then(() => getAccountProfile(getApiClient()))
        .then(
          () => true,
          () => false,
        );
      if (own === latest) setSignedIn(answer);
    };
    const askWhenVisible = () => {
      if (document.visibilityState === "visible") void ask();
    };
    void ask();
    window.addEventListener("focus", ask);
    document.addEventListener("visibilitychange", askWhenVisible);
    return () => {
      latest = -1;
      window.removeEventListener("focus", ask);
      document.removeEventListener("visibilitychange", askWhenVisible);
    };
  }, []);
  return isSignedIn;
}
