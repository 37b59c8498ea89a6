import { useReturn } from "./use-return";
import { useNewDay } from "./use-today";

/** For what was true when it was read, such as what is due or left: the member comes back, or works past midnight. */
export function useReturnOrNewDay(zone: string, readAgain: () => void): void {
  useReturn(readAgain);
  useNewDay(zone, readAgain);
}
