import type { DesktopCapturer, WebContents } from "electron";
import type { BridgeHandlers } from "../bridge/bridge-handlers";
import type { TrustedWindowRegistry } from "../bridge/trusted-window-registry";
import { type CaptureHost, isSupportedCaptureHost } from "./capture-host";
import { createFrameCapture } from "./frame-capture";
import { createScreenCapture } from "./screen-capture";
import { createRequestTest } from "./trusted-request";

const RETRY_MS = 3000;

export interface DesktopCaptureOptions {
  readonly contents: WebContents;
  readonly registry: TrustedWindowRegistry;
  readonly bridge: Pick<BridgeHandlers, "setCapabilities">;
  readonly host: CaptureHost;
  readonly capturer: Pick<DesktopCapturer, "getSources">;
}

/** Lets the page record what the computer plays, without a picker, and tells it as soon as the system can do that. */
export const mountDesktopCapture = async ({
  contents,
  registry,
  bridge,
  host,
  capturer,
}: DesktopCaptureOptions): Promise<void> => {
  const { session } = contents;
  if (!isSupportedCaptureHost(host)) {
    session.setDisplayMediaRequestHandler((_request, callback) => callback(null));
    return;
  }
  const test = createRequestTest(contents, registry);
  const sources = () => capturer.getSources({ types: ["screen"], thumbnailSize: { width: 0, height: 0 } });
  session.setDisplayMediaRequestHandler(
    host.platform === "win32" ? createScreenCapture(test, sources) : createFrameCapture(test),
  );
  const lookForSound = async (): Promise<void> => {
    // On macOS the mere question for screens would open a dialog of the system.
    const available = host.platform === "darwin" || (await sources().catch(() => [])).length > 0;
    if (contents.isDestroyed()) return;
    if (available) bridge.setCapabilities({ systemAudio: "available" });
    // The system's sound may come up later than we do.
    else setTimeout(lookForSound, RETRY_MS);
  };
  await lookForSound();
};
