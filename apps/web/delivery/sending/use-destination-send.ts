import { useEffect, useState } from "react";
import { useSelected } from "../../lib/store";
import { getApiClient } from "../../service/registry";
import { type ApprovedMinutes, createDestinationSend } from "./create-destination-send";

/** For one dialog. Closed and opened again, it begins with what the service knows by then. */
export function useDestinationSend(minutes: ApprovedMinutes) {
  const [send] = useState(() => createDestinationSend(getApiClient(), minutes));
  useEffect(() => {
    void send.load();
    return send.dispose;
  }, [send]);
  return { send, state: useSelected(send, (state) => state) };
}
