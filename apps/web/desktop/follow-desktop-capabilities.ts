import type { DesktopBridge } from "@rurove/desktop-contract/bridge";
import { type DesktopCapabilities, isDesktopCapabilities } from "@rurove/desktop-contract/capabilities";
import { isDesktopResult } from "@rurove/desktop-contract/result";
import { subscribeSafely } from "./subscribe-safely";

/**
 * Reads the capabilities once and hands on every change; a change that comes first wins over the older answer.
 * `settled` runs when the first reading is over, whatever came of it.
 */
export function followDesktopCapabilities(
  bridge: DesktopBridge,
  listener: (capabilities: DesktopCapabilities) => void,
  settled?: () => void,
): () => void {
  let answerWanted = true;
  let active = true;
  const accept = (value: unknown) => {
    if (!active || !isDesktopCapabilities(value)) return;
    answerWanted = false;
    listener(value);
  };
  const unsubscribe = subscribeSafely(() => bridge.onCapabilitiesChanged(accept));
  Promise.resolve()
    .then(() => bridge.getCapabilities())
    .then((result) => {
      if (answerWanted && isDesktopResult(result, isDesktopCapabilities) && result.ok) accept(result.value);
    })
    .catch(() => {})
    .finally(settled);
  return () => {
    active = false;
    unsubscribe();
  };
}
