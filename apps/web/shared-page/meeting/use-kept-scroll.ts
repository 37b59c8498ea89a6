import { type RefCallback, useCallback } from "react";
import { ofSession } from "../../lib/of-session";

const tops = ofSession(() => new Map<string, number>());

/** Whoever has to enter another code in between goes on reading where he was. The name tells what he reads, and where. */
export const useKeptScroll = (name: string): RefCallback<HTMLElement> =>
  useCallback(
    (box) => {
      if (!box) return;
      box.scrollTop = tops().get(name) ?? 0;
      return () => void tops().set(name, box.scrollTop);
    },
    [name],
  );
