import { useEffect, useState, useSyncExternalStore } from "react";
import { createCapturePreparation } from "./create-capture-preparation";
import type { openCaptureSources } from "./open-capture-sources";

/** Sources that a page opens before the meeting exists. They end with the page, unless they were taken over. */
export function useCapturePreparation(open?: typeof openCaptureSources) {
  const [preparation] = useState(() => createCapturePreparation(open));
  const { ready, busy, error } = useSyncExternalStore(preparation.subscribe, preparation.getState);
  useEffect(() => {
    window.addEventListener("pagehide", preparation.release);
    return () => {
      window.removeEventListener("pagehide", preparation.release);
      preparation.release();
    };
  }, [preparation]);
  const { prepare, prepareOnline, connectSource, take, release, current } = preparation;
  return { ready, busy, error, prepare, prepareOnline, connectSource, take, release, current };
}
