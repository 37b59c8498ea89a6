import type { DestinationTarget } from "@rurove/api-client/resources/minutes-destinations";
import { useEffect, useRef, useState } from "react";
import { useLocale } from "use-intl";
import { openExternal } from "../../../desktop/open-in-browser";
import { newRequestId } from "../../../lib/request-id";
import { getApiClient } from "../../../service/registry";
import { awaitPick } from "./await-pick";

interface BrowserPickOptions {
  sessionId: string;
  bindingId: string;
  onPick: (folder: DestinationTarget) => void;
  onError: (error: unknown) => void;
}

/** The member picks a folder in the system browser, where he is signed in; here it is waited for. */
export function useBrowserPick({ sessionId, bindingId, onPick, onError }: BrowserPickOptions) {
  const locale = useLocale();
  const [status, setStatus] = useState<"idle" | "opening" | "waiting" | "timedOut" | "failed">("idle");
  const waiting = useRef<AbortController>(null);
  useEffect(() => () => waiting.current?.abort(), []);

  const forget = () => {
    waiting.current?.abort();
    setStatus("idle");
  };
  const begin = async () => {
    forget();
    const own = new AbortController();
    waiting.current = own;
    const { signal } = own;
    const pick = { sessionId, bindingId, pickId: newRequestId() };
    setStatus("opening");
    const isOpen = await openExternal({ purpose: "drive-folder", locale, ...pick });
    if (signal.aborted) return;
    setStatus(isOpen ? "waiting" : "failed");
    if (!isOpen) return;
    try {
      const folder = await awaitPick(getApiClient(), pick, signal);
      setStatus(folder ? "idle" : "timedOut");
      if (folder) onPick(folder);
    } catch (error) {
      if (signal.aborted) return;
      setStatus("idle");
      onError(error);
    }
  };
  return { status, begin, forget };
}
