import { createContext, useContext, useMemo } from "react";
import { appHistory } from "./app-location";
import type { PageFrame, PhoneFrame, RouteParams } from "./define-route";
import { navigateTo } from "./hash-router";
import { useLocationSnapshot } from "./use-location";

interface RouteContextValue {
  /** Of the page on screen, not of one that is still loading. */
  params: RouteParams;
  frame: PageFrame;
  /** Loads the page anew and hands it the new data. */
  refresh: () => void;
}

export const RouteContext = createContext<RouteContextValue>({
  params: {},
  frame: {},
  refresh: () => {},
});

export const usePageFrame = (): PageFrame => useContext(RouteContext).frame;

export function usePhoneFrame(): PhoneFrame {
  const { onPhones = "tabs" } = usePageFrame();
  const address = useLocationSnapshot();
  return typeof onPhones === "function" ? onPhones(address) : onPhones;
}

export const useRouteParams = (): RouteParams => useContext(RouteContext).params;

export function useAppRouter() {
  const { refresh } = useContext(RouteContext);
  return useMemo(
    () => ({
      push: (href: string) => navigateTo(href),
      replace: (href: string) => navigateTo(href, "replace"),
      refresh,
      back: appHistory.back,
      forward: appHistory.forward,
      prefetch: () => {},
    }),
    [refresh],
  );
}
