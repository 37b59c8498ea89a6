import { getMyQuota } from "@rurove/api-client/resources/member";
import { useMediaQuery } from "../../lib/viewport";
import { useDueItems } from "../../saved-items/use-due-items";
import { useAnswer } from "../../service/use-answer";

/** From here on, what is due stands beside the buttons, in a head that keeps its height. */
const ONE_ROW_QUERY = "(min-width: 960px)";

/** Until then nothing that can be pressed stands below the head, which would push it away. */
export function useIsHeadSettled(isCompact: boolean): boolean {
  const isOneRow = useMediaQuery(ONE_ROW_QUERY) && !isCompact;
  const isQuotaKnown = !useAnswer(getMyQuota).isPending;
  const areDueItemsKnown = useDueItems() !== null;
  return isOneRow || (isQuotaKnown && areDueItemsKnown);
}
