import { getAccountProfile } from "@rurove/api-client/resources/auth";
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { useReturn } from "../lib/use-return";
import { getApiClient } from "../service/registry";

/** Whether the viewer is also a member, who may have signed in or out in another window meanwhile. */
export function useSignedIn(): boolean {
  const [isSignedIn, setSignedIn] = useState(false);
  const latest = useRef(0);
  const ask = useEffectEvent(async () => {
    latest.current += 1;
    const own = latest.current;
    const answer = await getAccountProfile(getApiClient()).then(
      () => true,
      () => false,
    );
    if (own === latest.current) setSignedIn(answer);
  });
  useEffect(() => void ask(), []);
  useReturn(() => void ask());
  return isSignedIn;
}
