import { useContext } from "react";
import { useIsHere } from "../lib/use-is-here";
import { RouteContext } from "../navigation/route-context";

/**
 * Whether the member still looks at the component. Who has gone on doesn't, although his page stays on screen until the next
 * one is ready: what is told there is gone in a moment.
 */
export function useIsWaiting(): () => boolean {
  const isHere = useIsHere();
  const { isLeft } = useContext(RouteContext);
  return () => isHere() && !isLeft();
}
