import { useEffect, useState } from "react";
import { followDesktopCapabilities } from "../desktop/follow-desktop-capabilities";
import { useDesktopAuth } from "../service/desktop-auth-provider";

export function useBrowserSignInAvailable(): boolean {
  const { bridge } = useDesktopAuth();
  const [available, setAvailable] = useState(false);
  useEffect(
    () =>
      bridge
        ? followDesktopCapabilities(bridge, ({ signIn }) => setAvailable(signIn === "available"))
        : undefined,
    [bridge],
  );
  return available;
}
