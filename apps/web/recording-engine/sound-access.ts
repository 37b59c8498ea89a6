import { openCaptureSources } from "./capture/open-capture-sources";
import { startPcmCapture } from "./pcm/start-pcm-capture";

/** How the recording gets at sound. */
export interface SoundAccess {
  openSources: typeof openCaptureSources;
  listen: typeof startPcmCapture;
}

export const platformSound: SoundAccess = { openSources: openCaptureSources, listen: startPcmCapture };
