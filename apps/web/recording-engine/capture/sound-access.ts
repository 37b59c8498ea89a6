import { startPcmCapture } from "../pcm/start-pcm-capture";
import { openCaptureSources } from "./open-capture-sources";

/** How the recording gets at sound. */
export interface SoundAccess {
  openSources: typeof openCaptureSources;
  listen: typeof startPcmCapture;
}

export const platformSound: SoundAccess = { openSources: openCaptureSources, listen: startPcmCapture };
