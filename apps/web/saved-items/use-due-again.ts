import { useDisplayTimeZone } from "../lib/format";
import { useReturn } from "../lib/use-return";
import { useNewDay } from "../lib/use-today";

/** Asks again for what is due: another day has begun, or the member comes back, perhaps from another computer. */
export function useDueAgain(ask: () => void): void {
  useReturn(ask);
  useNewDay(useDisplayTimeZone(), ask);
}
